#pragma once

#include "game/campaign/units/BaseMovementController.h"

namespace Tovak {

class IProp;

// The dog's way to move: he walks or runs, and sulks when he has reason to.
class DizMovementController : public BaseMovementController
{
public:
    void Describe(Engine::Fields& fields) override;

    using BaseMovementController::GoToPoint;
    // Running, he is back to his usual pace after the callback: a run that starts in it is a walk.
    bool GoToPoint(Engine::Vec3 point, Callback OnReach, Engine::Vec3 lookAtDirection, bool isRun,
                   float wrapAfterSecs = 0);
    void GoToProp(IProp& prop, bool isRun, Callback OnReach, bool isCrying, float wrapAfterSecs = 0);

    void StopMoveRoutine() override;
    void _Reset() override;
    Engine::Routine LookAtRoutine(Engine::Vec3 direction, bool rotateLocal) override;
    void OnLocomotionEnter(float length) override;
    void OnLocomotionUpdate() override;
    void OnLocomotionExit() override;

private:
    bool IsHeard() const { return IsActiveAndEnabled() && PlayAudio && agent && audioSource; }
    float Pace() const; // squared
    void SetDefaultSpeeds();

    float runPercentage = 2;             // of his walk
    float turnToSitSpeedInversed = 0.4f; // higher turns slower
    bool PlayAudio = false;              // until his first reset
};

} // namespace Tovak
