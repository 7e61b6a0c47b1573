#pragma once

#include "engine/net/Past.h"
#include "game/multiplayer/avatar/weapons/KinematicProjectile.h"

namespace Tovak {

// A bullet: ends at the first thing it meets, and harms it.
class SimpleKinematicProjectile : public KinematicProjectile
{
public:
    void OnFixedUpdate(ProjectileContext& context, ProjectileData& data) override;

protected:
    // The way of one tick, and a little back, so that nobody slips through between two ticks.
    struct Way
    {
        Engine::Vec3 from, direction;
        float length;
        Engine::Quat orientation;
    };
    Way WayOf(const ProjectileContext& context, const ProjectileData& data) const;
    float DamageMultiplier(const ProjectileContext& context, const ProjectileData& data) const;
    static IAttackable* AttackableOf(const Engine::PastHit& hit); // or none
    static bool IsShooter(const ProjectileContext& context, const Engine::PastHit& hit);

    virtual void CheckImpact(ProjectileContext& context, ProjectileData& data);
    Engine::Routine OnImpactRoutine() override;
};

} // namespace Tovak
