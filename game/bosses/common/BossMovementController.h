#pragma once

#include "game/campaign/units/BaseMovementController.h"

namespace Tovak {

// A boss on his feet: he walks or he runs.
class BossMovementController : public BaseMovementController
{
public:
    void Run();
    void Walk();

    float WalkToRunChance() const { return walkToRunChance; }
    // Seconds until he thinks of the next special attack, from … to
    Engine::Vec2 AfterSpecialAttackWalkDurationRange() const { return afterSpecialAttackWalkDurationRange; }
    void EnableAgent(bool enabled);
    void Describe(Engine::Fields& fields) override;

private:
    void SetGait(bool run);

    float walkToRunChance = 0.6f; // to walk when the target is near
    float runSpeedMultiplier = 1.8f;
    Engine::Vec2 afterSpecialAttackWalkDurationRange{3, 6};
};

} // namespace Tovak
