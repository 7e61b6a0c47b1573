#pragma once

#include <OgreSimpleRenderable.h>

#include <memory>

namespace Engine {

// A triangle that covers all of a view; its shader places the corners itself.
class FullScreen : public Ogre::SimpleRenderable
{
public:
    FullScreen(Ogre::SceneManager& scene, const Ogre::MaterialPtr& material, uint32_t seenBy, uint8_t queue);
    ~FullScreen() override;

    Ogre::Real getBoundingRadius() const override { return 0; }
    Ogre::Real getSquaredViewDepth(const Ogre::Camera*) const override { return 0; }

private:
    std::unique_ptr<Ogre::VertexData> vertexData_;
};

} // namespace Engine
