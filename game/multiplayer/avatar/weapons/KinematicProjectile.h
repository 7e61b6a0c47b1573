#pragma once

#include "engine/animation/Curve.h"
#include "game/multiplayer/avatar/weapons/Projectile.h"

namespace Tovak {

// Flies straight ahead. What is seen of it leaves the barrel and joins the reckoned way a little later.
class KinematicProjectile : public Projectile
{
public:
    void TakeFlight(const BulletFlight& flight) override;
    ProjectileData GetFireData(const Engine::Runner& runner, Engine::Vec3 firePosition,
                               Engine::Vec3 fireDirection) override;
    void OnFixedUpdate(ProjectileContext& context, ProjectileData& data) override; // ends it in time
    void OnRender(ProjectileContext& context, const ProjectileData& data) override;
    virtual Engine::Vec3 GetRenderPosition(const ProjectileContext& context,
                                           const ProjectileData& data) const;
    void Describe(Engine::Fields& fields) override;

protected:
    void OnActivated(ProjectileContext& context, const ProjectileData& data) override;
    static Engine::Vec3 GetMovePosition(const ProjectileData& data, float tick);

    float _startSpeed = 40;              // metres per second
    float _interpolationDuration = 0.3f; // seconds until it is seen where it is
    Engine::Curve _interpolationEase{{{0, 0}, {0.33f, 0.5f}, {0.67f, 0.87f}, {1, 1}}};
    float raycastRange = 0.5f;                // how far each probe looks back
    std::vector<Engine::Vec3> raycastOffsets; // the probes, as the projectile sees them

private:
    Engine::Vec3 _startOffset{0};
    float _interpolationTime = 0;
};

} // namespace Tovak
