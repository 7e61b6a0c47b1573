#pragma once

#include "engine/screen/EffectDrawing.h"
#include "engine/screen/FullScreen.h"
#include "engine/screen/ShadowMap.h"
#include "engine/screen/SolidDrawing.h"
#include "engine/screen/Views.h"
#include "engine/screen/WaterDrawing.h"

#include <memory>

namespace Engine {

class Environment;
class World;

// Follows the world's visible things and has every camera take its picture of them.
class WorldDrawing
{
public:
    WorldDrawing(Ogre::SceneManager& scene, Shaders& shaders);

    void Resize(int width, int height, int quality, bool smooth);
    void Follow(World& world, const Camera* main);
    void Draw(World& world, const Camera* main); // what Follow has seen
    Views& GetViews() { return views_; }

private:
    void SetLight(Visuals& visuals, const Camera& main);
    void SetAir(Visuals& visuals);

    Ogre::SceneManager& scene_;
    Shaders& shaders_;
    std::unique_ptr<ShadowMap> shadows_;
    SolidDrawing solids_;
    WaterDrawing waters_;
    EffectDrawing effects_;
    FullScreen sky_;
    Views views_;
    int shadowSize_ = 0; // 0 draws none
};

} // namespace Engine
