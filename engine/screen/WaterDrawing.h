#pragma once

#include "engine/screen/QuadBatch.h"

namespace Engine {

class Shaders;
class Visuals;

// Draws the world's pieces of water.
class WaterDrawing
{
public:
    WaterDrawing(Ogre::SceneManager& scene, Shaders& shaders, const Ogre::TexturePtr& shadowMap);
    void SetShadowMap(const Ogre::TexturePtr& shadowMap);
    void Follow(Visuals& visuals);

private:
    Ogre::MaterialPtr material_;
    QuadBatch batch_;
};

} // namespace Engine
