#include "engine/screen/WaterDrawing.h"

#include "engine/scene/SceneObject.h"
#include "engine/screen/Graphics.h"
#include "engine/screen/Shaders.h"
#include "engine/screen/ShadowMap.h"
#include "engine/visual/Visuals.h"
#include "engine/visual/WaterSurface.h"

#include <OgrePass.h>
#include <OgreRenderQueue.h>

namespace Engine {

namespace {

Ogre::MaterialPtr WaterMaterial(Shaders& shaders)
{
    const Ogre::MaterialPtr material = Shaders::MakeMaterial("water");
    Ogre::Pass& pass =
        shaders.AddPass(*material, "", {"water.vert"}, {"light.glsl", "water.frag"}, {"shadowMap"});
    pass.setSceneBlending(Ogre::SBT_TRANSPARENT_ALPHA);
    pass.setDepthWriteEnabled(false);
    pass.setCullingMode(Ogre::CULL_NONE);
    return material;
}

} // namespace

WaterDrawing::WaterDrawing(Ogre::SceneManager& scene, Shaders& shaders, const Ogre::TexturePtr& shadowMap)
    : material_(WaterMaterial(shaders)), batch_(scene, material_, SeenInWorld, Ogre::RENDER_QUEUE_8)
{
    SetShadowMap(shadowMap);
}

void WaterDrawing::SetShadowMap(const Ogre::TexturePtr& shadowMap)
{
    ShadowMap::Bind(*material_, shadowMap);
}

void WaterDrawing::Follow(Visuals& visuals)
{
    std::vector<std::array<QuadVertex, 4>> quads;
    for (const WaterSurface* water : visuals.All<WaterSurface>()) {
        const Transform& object = water->GetTransform();
        const Vec2 half = water->size * Vec2(object.Scale().x, object.Scale().z) * 0.5f;
        const Vec3 right = object.Right() * half.x, forward = object.Forward() * half.y;
        const Vec2 banks(water->openSides ? 1e4f : half.x, half.y);
        auto& quad = quads.emplace_back();
        constexpr Vec2 Corners[] = {{-1, -1}, {1, -1}, {1, 1}, {-1, 1}};
        for (size_t i = 0; i < 4; ++i)
            quad[i] = {object.Position() + right * Corners[i].x + forward * Corners[i].y,
                       {Corners[i] * half, banks},
                       {water->round ? 1 : 0, water->waves, 0, 0},
                       Packed(water->color),
                       0};
    }
    batch_.Fill(quads);
}

} // namespace Engine
