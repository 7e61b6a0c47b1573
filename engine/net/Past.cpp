#include "engine/net/Past.h"

#include "engine/net/Hitbox.h"
#include "engine/net/HitboxHistory.h"
#include "engine/net/Runner.h"
#include "engine/physics/PhysicsWorld.h"
#include "engine/scene/World.h"

#include <algorithm>

namespace Engine::Past {

namespace {

constexpr size_t MostSolids = 32;

// Calls with each hitbox that the player saw and that may be hit, and its shape at that time.
template <class Call> void ForHitboxes(const Runner& runner, PlayerRef player, LayerMask mask, Call call)
{
    const int32_t now = runner.Tick();
    const int32_t seen = player ? std::max(runner.SeenBy(player), now - LongestAgo) : now;
    for (const auto& entry : runner.GetWorld().System<HitboxHistory>().At(runner, seen)) {
        Hitbox* hitbox = entry.hitbox.Get();
        const NetworkObject* root = entry.root.Get();
        if (hitbox && root && mask & MaskOf(hitbox->GetLayer()) &&
            !(player && root->InputAuthority() == player))
            call(*hitbox, entry);
    }
}

PastHit HitOf(Hitbox& hitbox, const HitboxHistory::Entry& entry, const ShapeHit& hit)
{
    return {&hitbox.Object(),  &hitbox,   entry.root.Get(), nullptr,
            hitbox.GetLayer(), hit.point, hit.normal,       hit.distance};
}

PastHit HitOf(const RayHit& hit)
{
    return {&hit.collider->Object(),  nullptr,   nullptr,    hit.collider,
            hit.collider->GetLayer(), hit.point, hit.normal, hit.distance};
}

bool StandsForHitboxes(const Collider& collider)
{
    const NetworkObject* root = collider.FindInParents<NetworkObject>();
    return root && root->FindInChildren<Hitbox>();
}

// A hitbox's shape may be within this distance of a point: much cheaper than how far it is.
bool IsNear(const Shape& shape, Vec3 point, float distance)
{
    const Vec3 apart = point - shape.center;
    const float reach = shape.half.y + shape.radius + distance;
    return glm::dot(apart, apart) <= reach * reach;
}

bool Meets(const Shape& shape, Vec3 origin, Vec3 direction, float length, ShapeHit& hit)
{
    if (IsNear(shape, origin, 0) && shape.DistanceTo(origin) <= 0) {
        hit = {0, origin, -direction};
        return true;
    }
    return Cast(Shape::Sphere(origin, 0), direction, length, shape, hit);
}

ShapeHit Nearest(const Shape& shape, Vec3 center)
{
    ShapeHit hit;
    hit.distance = shape.DistanceTo(center, &hit.normal);
    hit.point = center - hit.normal * hit.distance;
    hit.distance = std::max(hit.distance, 0.0f);
    return hit;
}

} // namespace

PastHit Raycast(const Runner& runner, PlayerRef player, Vec3 origin, Vec3 direction, float length,
                LayerMask mask)
{
    direction = Normalized(direction);
    if (direction == Vec3(0))
        return {};
    PhysicsWorld& solids = runner.GetWorld().System<PhysicsWorld>();
    const Shape point = Shape::Sphere(origin, 0);
    PastHit nearest;
    if (const RayHit solid = solids.Cast(point, direction, length, mask);
        solid && StandsForHitboxes(*solid.collider)) {
        std::array<RayHit, MostSolids> all;
        const auto end = all.begin() + static_cast<long>(solids.CastAll(point, direction, length, all, mask));
        const auto found = std::find_if(all.begin(), end,
                                        [](const RayHit& hit) { return !StandsForHitboxes(*hit.collider); });
        if (found != end)
            nearest = HitOf(*found);
    } else if (solid)
        nearest = HitOf(solid);

    float left = nearest ? nearest.distance : length;
    ForHitboxes(runner, player, mask, [&](Hitbox& hitbox, const HitboxHistory::Entry& entry) {
        ShapeHit hit;
        if (Meets(entry.shape, origin, direction, left, hit) && (!nearest || hit.distance < left)) {
            nearest = HitOf(hitbox, entry, hit);
            left = hit.distance;
        }
    });
    return nearest;
}

bool RaycastAll(const Runner& runner, PlayerRef player, Vec3 origin, Vec3 direction, float length,
                std::vector<PastHit>& hits, LayerMask mask)
{
    hits.clear();
    direction = Normalized(direction);
    if (direction == Vec3(0))
        return false;
    std::array<RayHit, MostSolids> solids;
    const size_t count = runner.GetWorld().System<PhysicsWorld>().CastAll(Shape::Sphere(origin, 0), direction,
                                                                          length, solids, mask);
    for (size_t i = 0; i < count; ++i)
        if (!StandsForHitboxes(*solids[i].collider))
            hits.push_back(HitOf(solids[i]));
    ForHitboxes(runner, player, mask, [&](Hitbox& hitbox, const HitboxHistory::Entry& entry) {
        if (ShapeHit hit; Meets(entry.shape, origin, direction, length, hit))
            hits.insert(std::upper_bound(
                            hits.begin(), hits.end(), hit.distance,
                            [](float distance, const PastHit& other) { return distance < other.distance; }),
                        HitOf(hitbox, entry, hit));
    });
    return !hits.empty();
}

bool OverlapHitboxes(const Runner& runner, PlayerRef player, Vec3 center, float radius,
                     std::vector<PastHit>& hits, LayerMask mask)
{
    hits.clear();
    ForHitboxes(runner, player, mask, [&](Hitbox& hitbox, const HitboxHistory::Entry& entry) {
        if (!IsNear(entry.shape, center, radius))
            return;
        if (const ShapeHit hit = Nearest(entry.shape, center); hit.distance <= radius)
            hits.push_back(HitOf(hitbox, entry, hit));
    });
    return !hits.empty();
}

Vec3 PlaceOf(const Runner& runner, PlayerRef player, const SceneObject& object)
{
    Vec3 place = object.Position();
    ForHitboxes(runner, player, AllLayers, [&](const Hitbox& hitbox, const HitboxHistory::Entry& entry) {
        if (&hitbox.Object() == &object)
            place = entry.place;
    });
    return place;
}

bool OverlapSphere(const Runner& runner, PlayerRef player, Vec3 center, float radius,
                   std::vector<PastHit>& hits, LayerMask mask)
{
    OverlapHitboxes(runner, player, center, radius, hits, mask);
    std::array<Collider*, 2 * MostSolids> solids;
    const size_t count =
        runner.GetWorld().System<PhysicsWorld>().Overlap(Shape::Sphere(center, radius), solids, mask);
    for (size_t i = 0; i < count; ++i)
        if (!StandsForHitboxes(*solids[i])) {
            const ShapeHit hit = Nearest(solids[i]->GetShape(), center);
            hits.push_back(HitOf({solids[i], hit.point, hit.normal, hit.distance}));
        }
    return !hits.empty();
}

} // namespace Engine::Past
