#include "engine/screen/FullScreen.h"

#include <OgreHardwareBufferManager.h>
#include <OgreSceneManager.h>
#include <OgreSceneNode.h>

namespace Engine {

FullScreen::FullScreen(Ogre::SceneManager& scene, const Ogre::MaterialPtr& material, uint32_t seenBy,
                       uint8_t queue)
    : vertexData_(std::make_unique<Ogre::VertexData>())
{
    constexpr float Corners[] = {-1, -1, 0, 3, -1, 0, -1, 3, 0};
    vertexData_->vertexDeclaration->addElement(0, 0, Ogre::VET_FLOAT3, Ogre::VES_POSITION);
    auto buffer = Ogre::HardwareBufferManager::getSingleton().createVertexBuffer(
        3 * sizeof(float), 3, Ogre::HardwareBuffer::HBU_STATIC_WRITE_ONLY);
    buffer->writeData(0, sizeof(Corners), Corners);
    vertexData_->vertexBufferBinding->setBinding(0, buffer);
    vertexData_->vertexCount = 3;
    mRenderOp.vertexData = vertexData_.get();
    mRenderOp.useIndexes = false;
    mBox.setInfinite();
    setMaterial(material);
    setVisibilityFlags(seenBy);
    setRenderQueueGroup(queue);
    scene.getRootSceneNode()->attachObject(this);
}

FullScreen::~FullScreen()
{
    detachFromParent();
}

} // namespace Engine
