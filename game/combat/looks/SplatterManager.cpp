#include "game/combat/looks/SplatterManager.h"

#include "engine/math/Flat.h"
#include "engine/scene/World.h"
#include "engine/visual/GroundMarker.h"

using namespace Engine;

namespace Tovak {

namespace {

constexpr size_t MostSplats = 48;
constexpr Color Paints[] = {{1, 0.45f, 0.55f, 0.8f}, {0.35f, 0.8f, 1, 0.8f}, {1, 0.83f, 0.3f, 0.8f}};

} // namespace

void SplatterManager::Spawn(Vec3 point, Vec3 direction)
{
    World& world = World::Get();
    std::erase_if(splats, [](const Ref<GroundMarker>& splat) { return !splat; });
    if (splats.size() < MostSplats) {
        next = splats.size();
        splats.emplace_back(world.PersistentScene().AddObject("Splat").AddComponent<GroundMarker>());
    }
    GroundMarker& splat = *splats[next % splats.size()];
    ++next;
    Random& random = world.GetRandom();
    const float size = random.Float(0.5f, 1.1f);
    splat.kind = MarkerKind::Splat;
    splat.size = {size, size * (1 + 0.4f * std::min(Length(direction), 1.0f))};
    splat.seed = random.Int(1, 1000);
    splat.color = splat.edge = Paints[static_cast<size_t>(random.Int(0, std::size(Paints)))];
    splat.Object().SetPose(point, LookRotation(Flat(direction)));
    splat.Object().SetActive(true);
}

void SplatterManager::Clear()
{
    for (const Ref<GroundMarker>& splat : splats)
        if (splat)
            splat->Object().SetActive(false);
}

} // namespace Tovak
