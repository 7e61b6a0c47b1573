#pragma once

#include "game/multiplayer/avatar/weapons/SimpleKinematicProjectile.h"

namespace Tovak {

// A rocket: explodes at the first thing it meets, and harms all around.
class SimpleKinematicExplodingProjectile : public SimpleKinematicProjectile
{
public:
    void TakeFlight(const BulletFlight& flight) override;
    ProjectileData GetFireData(const Engine::Runner& runner, Engine::Vec3 firePosition,
                               Engine::Vec3 fireDirection) override;
    void Describe(Engine::Fields& fields) override;

protected:
    void CheckImpact(ProjectileContext& context, ProjectileData& data) override;

private:
    void Explode(ProjectileContext& context, ProjectileData& data, const Engine::PastHit& cause,
                 Engine::Vec3 place);

    float explosionRange = 3; // metres
    int bufferSize = 30;
    std::vector<Engine::PastHit> hitsBuffer;
};

} // namespace Tovak
