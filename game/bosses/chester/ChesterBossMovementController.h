#pragma once

#include "game/campaign/units/BaseMovementController.h"

namespace Tovak {

// Chester never walks: he turns, and he teleports.
class ChesterBossMovementController : public BaseMovementController
{
public:
    // How likely he thinks of balloons first, a fraction.
    float TeleportToAttackChance() const { return teleportToAttackChance; }
    float RotationSpeed() const { return rotationSpeed; } // degrees per second
    void Describe(Engine::Fields& fields) override;

private:
    float teleportToAttackChance = 0.5f;
    float rotationSpeed = 240;
};

} // namespace Tovak
