#include "engine/screen/WorldDrawing.h"

#include "engine/scene/World.h"
#include "engine/screen/Graphics.h"
#include "engine/screen/Shaders.h"
#include "engine/visual/Camera.h"
#include "engine/visual/Environment.h"
#include "engine/visual/Light.h"
#include "engine/visual/Visuals.h"

#include <OgrePass.h>
#include <OgreRenderQueue.h>

#include <algorithm>
#include <array>
#include <cmath>

namespace Engine {

namespace {

constexpr size_t LampLimit = 6; // as many as the shaders take

// The shaders calculate with light, colours are authored as the screen shows them.
Vec3 ToLight(Color c)
{
    return {std::pow(c.r, 2.2f), std::pow(c.g, 2.2f), std::pow(c.b, 2.2f)};
}

Ogre::MaterialPtr MakeSky(Shaders& shaders)
{
    const Ogre::MaterialPtr material = Shaders::MakeMaterial("sky");
    Ogre::Pass& pass = shaders.AddPass(*material, "", {"sky.vert"}, {"sky.frag"});
    pass.setDepthWriteEnabled(false);
    pass.setDepthFunction(Ogre::CMPF_LESS_EQUAL);
    pass.setCullingMode(Ogre::CULL_NONE);
    return material;
}

} // namespace

WorldDrawing::WorldDrawing(Ogre::SceneManager& scene, Shaders& shaders)
    : scene_(scene), shaders_(shaders), shadows_(std::make_unique<ShadowMap>(scene, 16)),
      solids_(scene, shaders, shadows_->Texture()), waters_(scene, shaders, shadows_->Texture()),
      effects_(scene, shaders), sky_(scene, MakeSky(shaders), SeenAsSky, Ogre::RENDER_QUEUE_7), views_(scene)
{
}

void WorldDrawing::Resize(int width, int height, int quality, bool smooth)
{
    views_.Resize(width, height, smooth ? 4 : 0);
    constexpr std::array Sizes{0, 1024, 2048, 4096};
    const int size = Sizes[static_cast<size_t>(std::clamp(quality, 0, 3))];
    if (std::exchange(shadowSize_, size) == size)
        return;
    shadows_.reset(); // before the next one takes its names
    shadows_ = std::make_unique<ShadowMap>(scene_, std::max(size, 16));
    solids_.SetShadowMap(shadows_->Texture());
    waters_.SetShadowMap(shadows_->Texture());
}

void WorldDrawing::Follow(World& world, const Camera* main)
{
    Visuals& visuals = world.System<Visuals>();
    solids_.Follow(visuals, main ? main->GetTransform().Position() : Vec3(0), world.GetTime().Game());
    waters_.Follow(visuals);
    SetAir(visuals);
    shaders_.Set("time", static_cast<float>(std::fmod(world.GetTime().Game(), 3600)));
    if (main)
        effects_.Follow(visuals, main->GetTransform().Position(), main->GetTransform().Rotation(),
                        world.GetTime().Game());
}

void WorldDrawing::Draw(World& world, const Camera* main)
{
    Visuals& visuals = world.System<Visuals>();
    views_.DrawTextures(visuals, shaders_);
    if (!main)
        return;
    SetLight(visuals, *main);
    views_.DrawPicture();
}

void WorldDrawing::SetAir(Visuals& visuals)
{
    static const Environment usual;
    const Environment* air = visuals.All<Environment>().Latest();
    if (!air)
        air = &usual;
    shaders_.Set("ambientSky", ToLight(air->ambientSky));
    shaders_.Set("ambientGround", ToLight(air->ambientGround));
    shaders_.Set("fogColor", ToLight(air->skyHorizon));
    shaders_.Set("skyTop", ToLight(air->skyTop));
    shaders_.Set("fogRange", Ogre::Vector2(air->fogStart, air->fogEnd));
    shaders_.Set("clouds", air->clouds);
}

void WorldDrawing::SetLight(Visuals& visuals, const Camera& main)
{
    Vec3 direction = Normalized(Vec3(0.45f, -1, 0.55f)), color(0);
    std::vector<const Light*> lamps;
    for (const Light* light : visuals.All<Light>())
        if (light->kind == LightKind::Sun) {
            direction = light->GetTransform().Forward();
            color = ToLight(light->color) * light->intensity;
        } else
            lamps.push_back(light);

    const Vec3 eye = main.GetTransform().Position() + main.GetTransform().Forward() * 12.0f;
    const auto distance = [eye](const Light* lamp) { return Distance(lamp->GetTransform().Position(), eye); };
    const size_t count = std::min(lamps.size(), LampLimit);
    std::partial_sort(lamps.begin(), lamps.begin() + static_cast<std::ptrdiff_t>(count), lamps.end(),
                      [&](const Light* a, const Light* b) { return distance(a) < distance(b); });
    std::array<Vec4, LampLimit> places{};
    std::array<Vec4, LampLimit> colors{};
    for (size_t i = 0; i < count; ++i) {
        const float range = std::max(lamps[i]->range, 0.01f);
        places[i] = {lamps[i]->GetTransform().Position(), 1 / (range * range)};
        colors[i] = {ToLight(lamps[i]->color) * lamps[i]->intensity, 1};
    }
    shaders_.Set("lampCount", static_cast<float>(count));
    shaders_.SetList("lampPlaces", &places[0].x, LampLimit);
    shaders_.SetList("lampColors", &colors[0].x, LampLimit);
    shaders_.Set("sunDirection", -direction);
    shaders_.Set("sunColor", color);
    if (shadowSize_ > 0 && color != Vec3(0))
        shadows_->Draw(main, direction, shaders_);
    else
        shaders_.Set("shadowTexel", 0.0f);
}

} // namespace Engine
