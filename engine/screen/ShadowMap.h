#pragma once

#include "engine/math/Math.h"

#include <OgreMaterial.h>
#include <OgreTexture.h>

namespace Engine {

class Camera;
class Shaders;

// The sun's view of what the main camera looks at. It moves in whole texels, so that the edges of
// shadows stand still while the camera glides.
class ShadowMap
{
public:
    ShadowMap(Ogre::SceneManager& scene, int size);
    ~ShadowMap();

    const Ogre::TexturePtr& Texture() const { return texture_; }
    static void AddPass(Ogre::Material& material, Shaders& shaders); // for solids that throw shadows
    static void Bind(Ogre::Material& material, const Ogre::TexturePtr& texture);
    // `sun` is the direction in which the light goes.
    void Draw(const Camera& camera, Vec3 sun, Shaders& shaders);

private:
    Ogre::SceneManager& scene_;
    int size_;
    Ogre::TexturePtr texture_;
    Ogre::Camera* camera_;
    Ogre::SceneNode* node_;
};

} // namespace Engine
