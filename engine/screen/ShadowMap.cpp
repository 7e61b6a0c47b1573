#include "engine/screen/ShadowMap.h"

#include "engine/scene/SceneObject.h"
#include "engine/screen/Graphics.h"
#include "engine/screen/Shaders.h"
#include "engine/visual/Camera.h"

#include <OgreCamera.h>
#include <OgreHardwarePixelBuffer.h>
#include <OgreRenderTexture.h>
#include <OgreSceneManager.h>
#include <OgreSceneNode.h>
#include <OgreTechnique.h>
#include <OgreTextureManager.h>
#include <OgreViewport.h>

#include <algorithm>
#include <cmath>

namespace Engine {

namespace {

constexpr float Farthest = 55; // metres from the camera within which shadows fall
constexpr float Depth = 70;    // metres towards the sun that still throw one

} // namespace

ShadowMap::ShadowMap(Ogre::SceneManager& scene, int size) : scene_(scene), size_(size)
{
    texture_ = Ogre::TextureManager::getSingleton().createManual(
        "shadows", Ogre::RGN_DEFAULT, Ogre::TEX_TYPE_2D, static_cast<unsigned>(size),
        static_cast<unsigned>(size), 0, Ogre::PF_DEPTH32, Ogre::TU_RENDERTARGET);
    camera_ = scene.createCamera("sun");
    camera_->setProjectionType(Ogre::PT_ORTHOGRAPHIC);
    node_ = scene.getRootSceneNode()->createChildSceneNode();
    node_->attachObject(camera_);
    Ogre::RenderTexture* target = texture_->getBuffer()->getRenderTarget();
    target->setAutoUpdated(false);
    Ogre::Viewport* viewport = target->addViewport(camera_);
    viewport->setVisibilityMask(SeenInShadows);
    viewport->setMaterialScheme("shadows");
    viewport->setOverlaysEnabled(false);
    viewport->setClearEveryFrame(true, Ogre::FBT_DEPTH);
}

ShadowMap::~ShadowMap()
{
    scene_.destroyCamera(camera_);
    scene_.destroySceneNode(node_);
    Ogre::TextureManager::getSingleton().remove(texture_);
}

void ShadowMap::AddPass(Ogre::Material& material, Shaders& shaders)
{
    shaders.AddPass(material, "shadows", {"form.glsl", "shadow.vert"}, {"shadow.frag"})
        .setCullingMode(Ogre::CULL_NONE);
}

void ShadowMap::Bind(Ogre::Material& material, const Ogre::TexturePtr& texture)
{
    Ogre::TextureUnitState* unit = material.getTechnique(0)->getPass(0)->getTextureUnitState(0);
    unit->setTexture(texture);
    unit->setTextureCompareEnabled(true);
    unit->setTextureCompareFunction(Ogre::CMPF_LESS_EQUAL);
    unit->setTextureFiltering(Ogre::FO_LINEAR, Ogre::FO_LINEAR, Ogre::FO_NONE);
}

void ShadowMap::Draw(const Camera& camera, Vec3 sun, Shaders& shaders)
{
    // A ball around the ground and the heads that the corners of the picture show.
    const Vec3 eye = camera.GetTransform().Position();
    const float tangent = std::tan(glm::radians(camera.fieldOfView) / 2);
    Vec3 low(1e9f), high(-1e9f);
    for (const float x : {-1.0f, 1.0f})
        for (const float y : {-1.0f, 1.0f}) {
            const Vec3 way = camera.GetTransform().Rotation() *
                             Normalized(Vec3(x * tangent * camera.Aspect(), y * tangent, 1));
            for (const float height : {0.0f, 4.0f}) {
                float reach = way.y < 0 ? (height - eye.y) / way.y : Farthest;
                reach = std::clamp(reach, 0.0f, Farthest);
                low = glm::min(low, eye + way * reach);
                high = glm::max(high, eye + way * reach);
            }
        }
    const float radius = std::ceil(Distance(low, high) / 2 / 2) * 2;
    const Quat rotation = LookRotation(sun);
    const float texel = 2 * radius / static_cast<float>(size_);
    Vec3 middle = glm::inverse(rotation) * ((low + high) * 0.5f);
    middle.x = std::floor(middle.x / texel) * texel;
    middle.y = std::floor(middle.y / texel) * texel;

    node_->setPosition(ToOgre(rotation * (middle - Vec3(0, 0, Depth))));
    node_->setOrientation(ToOgre(rotation));
    camera_->setOrthoWindow(2 * radius, 2 * radius);
    camera_->setAspectRatio(1);
    camera_->setNearClipDistance(1);
    camera_->setFarClipDistance(Depth + radius + 10);

    Ogre::Matrix4 mirror = Ogre::Matrix4::IDENTITY;
    mirror[2][2] = -1;
    node_->_update(true, false);
    shaders.Set("shadowMatrix", Ogre::Matrix4(camera_->getProjectionMatrixWithRSDepth() *
                                              Ogre::Matrix4(camera_->getViewMatrix(true)) * mirror));
    shaders.Set("shadowTexel", 1.0f / static_cast<float>(size_));
    shaders.Set("shadowTexelSize", texel);
    texture_->getBuffer()->getRenderTarget()->update();
}

} // namespace Engine
