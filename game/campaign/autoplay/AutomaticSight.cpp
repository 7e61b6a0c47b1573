#include "engine/math/Flat.h"
#include "engine/physics/Physics.h"
#include "engine/scene/World.h"
#include "engine/visual/GroundMarker.h"
#include "engine/visual/Line.h"
#include "engine/visual/Visuals.h"
#include "game/campaign/autoplay/AutomaticPlayer.h"
#include "game/campaign/spawning/SpawnableController.h"
#include "game/combat/aim/MultiLineThreatArea.h"
#include "game/combat/targets/Attackable.h"
#include "game/core/ITracker.h"
#include "game/core/ServiceProvider.h"

// What the automatic player sees of the fight.

using namespace Engine;

namespace Tovak {

namespace {

constexpr float LookEvery = 0.5f;
constexpr float Noticed = 0.25f; // of a sign that fills up
constexpr float Margin = 0.6f;

// Out of a band between two points, to the nearer side; zero beside it.
Vec3 WayOutOfBand(Vec3 place, Vec3 from, Vec3 to, float halfWidth)
{
    const Vec3 along = Normalized(Flat(to - from)), side(along.z, 0, -along.x);
    const float ahead = glm::dot(place - from, along), aside = glm::dot(place - from, side);
    if (ahead < -1 || ahead > Length(Flat(to - from)) + 1 || std::abs(aside) >= halfWidth)
        return Vec3(0);
    return side * (aside < 0 ? -1.0f : 1.0f);
}

} // namespace

IAttackable* AutomaticPlayer::NearestEnemy() const
{
    const Vec3 place = Dazu().Position();
    IAttackable* nearest = nullptr;
    float best = 0;
    for (IAttackable* target : Service<ITracker<IAttackable>>().GetAll()) {
        if (target->IsDead() || target->Team() != Attackable::EnemyTeam)
            continue;
        const float distance = Distance(target->GetWorldPosition(), place);
        if (!nearest || distance < best) {
            nearest = target;
            best = distance;
        }
    }
    return nearest;
}

const SpawnableController* AutomaticPlayer::PickUpWithin(float distance)
{
    const auto distanceTo = [](const SpawnableController& thing) {
        return Distance(thing.GetTransform().Position(), Dazu().Position());
    };
    untilLook -= GetWorld().GetTime().Delta();
    if (untilLook <= 0) {
        untilLook = LookEvery;
        pickUp = nullptr;
        for (SpawnableController* thing : GetWorld().FindAll<SpawnableController>())
            if (!pickUp || distanceTo(*thing) < distanceTo(*pickUp))
                pickUp = thing;
    }
    const bool isNear = pickUp && pickUp->IsActiveAndEnabled() && distanceTo(*pickUp) < distance;
    return isNear ? pickUp.Get() : nullptr;
}

Vec3 AutomaticPlayer::WayOut() const
{
    const Vec3 place = Dazu().Position();
    for (const GroundMarker* sign : GetWorld().System<Visuals>().All<GroundMarker>()) {
        const Transform& at = sign->GetTransform();
        if (sign->fill < Noticed)
            continue;
        const Vec3 way = Flat(place - at.Position()), scale = at.Scale();
        const float halfWidth = sign->size.x * scale.x / 2 + Margin;
        if (sign->kind == MarkerKind::Strip) {
            const Vec3 end = at.Position() + at.Forward() * (sign->size.y * scale.z);
            if (const Vec3 out = WayOutOfBand(place, at.Position(), end, halfWidth); out != Vec3(0))
                return out;
        } else if (Length(way) < halfWidth && (sign->kind != MarkerKind::Sector ||
                                               AngleBetween(way, at.Forward()) < sign->angle / 2 + 10))
            return way == Vec3(0) ? Right : way;
    }
    // Of a way that is announced, the stretch that is run next stands at the end.
    for (const Line* line : GetWorld().System<Visuals>().All<Line>())
        if (const size_t count = line->points.size(); count > 1 && line->Find<MultiLineThreatArea>())
            return WayOutOfBand(place, line->points[count - 1], line->points[count - 2],
                                line->width / 2 + Margin);
    return Vec3(0);
}

bool AutomaticPlayer::Sees(const IAttackable& enemy) const
{
    const Vec3 eye = Dazu().Position() + Up * ChestHeight;
    const Vec3 chest = Flat(enemy.GetWorldPosition()) + Up * (Dazu().Position().y + ChestHeight);
    return !Physics::Linecast(eye, chest, MaskOf(Layer::Default));
}

} // namespace Tovak
