#pragma once

#include "engine/net/PlayerRef.h"
#include "engine/physics/Layer.h"
#include "game/combat/projectiles/IBulletsProvider.h"
#include "game/multiplayer/avatar/weapons/ProjectileData.h"

namespace Engine {
class Runner;
class SceneObject;
} // namespace Engine

namespace Tovak {

// What all shots of one weapon have in common.
class ProjectileContext
{
public:
    const Engine::Runner* Runner = nullptr;
    Engine::PlayerRef InputAuthority;                           // the shooter
    const Engine::SceneObject* OwnerObjectInstanceID = nullptr; // only compared
    float FloatTick = 0;                                        // the tick that is reckoned or shown
    bool Interpolate = false;
    ProjectileInterpolationData InterpolationData; // while Interpolate is set
    WeaponController::OnHit OnHitTarget;
    Engine::LayerMask TargetsLayerMask = 0;
    uint8_t Team = 0;
    IBulletsProvider::BarrelPosition GetWeaponBarrelPosition;
    float ExtendedRangeDamageMultiplier = 1; // beyond the normal range
    float DefaultRange = 0;                  // metres

    float Range() const { return DefaultRange * (1 + rangeBonusPerc); }
    float ExtendedRange() const; // where a shot ends; never before its default range
    // The flight to there, in ticks. Shots of one weapon are all equally fast.
    int32_t GetRangeTicks(float speed) const;
    int32_t GetExtendedRangeTicks(float speed) const;

    // A bonus counts at once, for shots in flight too.
    void SetRangeBonusPerc(float bonus); // a fraction
    void SetExtendedRangeMultiplier(float multiplier);

private:
    static constexpr int32_t Unknown = -1;
    float extendedRangeMultiplier = 1, rangeBonusPerc = 0;
    mutable int32_t rangeTicks = Unknown, extendedRangeTicks = Unknown;
};

} // namespace Tovak
