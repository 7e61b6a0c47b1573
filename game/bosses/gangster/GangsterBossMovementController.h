#pragma once

#include "engine/scene/Event.h"
#include "game/campaign/units/BaseMovementController.h"

namespace Tovak {

// Drives the truck straight to its goal, whatever stands there.
class GangsterBossMovementController : public BaseMovementController
{
public:
    // True when a drive begins, false when it arrives. One that is stopped or replaced tells no end.
    Engine::Event<bool> OnMovingChanged;

    void Describe(Engine::Fields& fields) override;

    // Neither turns on arrival nor gives up.
    bool GoToPoint(Engine::Vec3 point, Callback OnReach, Engine::Vec3 lookAtDirection = {},
                   float wrapAfterSecs = 0) override;

private:
    Engine::Routine TravelInStraightLine(Engine::Vec3 targetPoint, Callback OnReach);

    Engine::Ref<Engine::SceneObject> gangsterTransform; // who stands on the truck
};

} // namespace Tovak
