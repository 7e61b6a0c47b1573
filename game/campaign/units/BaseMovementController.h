#pragma once

#include "engine/navigation/Navigation.h"
#include "engine/scene/Component.h"
#include "game/core/IResetable.h"

#include <functional>
#include <memory>

namespace Engine {
class Animator;
class AudioSource;
class NavAgent;
class Sound;
} // namespace Engine

namespace Tovak {

class IBonusManager;
struct BonusContainer;

// Walks a unit of the campaign over the navigation mesh. Its owner decides where to.
class BaseMovementController : public Engine::Component, public IResetable
{
public:
    using Callback = std::function<void()>;

    static constexpr float SamplePositionMaxDistance = 6; // metres, to get back onto the mesh
    static Engine::AreaMask WalkableMask();

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void Describe(Engine::Fields& fields) override;

    // Goes to the point, or as near as there is a way, then turns to `lookAtDirection` unless it is zero.
    // An earlier walk is dropped, and its callback never called. After `wrapAfterSecs`, if above 0, it is
    // as if the unit had arrived. A new walk may start in the callback.
    virtual bool GoToPoint(Engine::Vec3 point, Callback OnReach, Engine::Vec3 lookAtDirection = {},
                           float wrapAfterSecs = 0);
    // Leads a running walk elsewhere, with its old callback; false when it had to start one.
    virtual bool UpdateDestinationPoint(Engine::Vec3 point, Callback OnReach,
                                        Engine::Vec3 lookAtDirection = {});
    virtual void StopMoveRoutine(); // calls nobody back
    // Ends by itself only for a level direction of length 1.
    virtual Engine::Routine LookAtRoutine(Engine::Vec3 direction, bool rotateLocal);
    virtual void UpdateSpeeds(float percentage); // added to the defaults
    virtual void ChangeSpeeds(float percentage); // of the defaults
    void _Reset() override;                      // bonuses included
    virtual void OnLocomotionEnter(float /*length*/) {}
    virtual void OnLocomotionUpdate();
    virtual void OnLocomotionExit();
    virtual void Activate(bool value);
    virtual void OnDeath();
    virtual void OnBonusUpdated(const BonusContainer& bonusContainer);

    void PlayIdleClip();
    void StopIdleClip();
    bool IsMoving() const { return activeRoutine.IsRunning(); }

protected:
    void UpdateAgentSpeeds(float speed, float acceleration, float angularSpeed);
    bool CheckWrapTimer(float timer, float wrapAfterSecs, const Callback& OnReached);
    bool AgentReachDestinationSimpplified(float thresshold) const;
    Engine::Routine MoveAcrossNavMeshLink();

    float walkSpeedDefault = 3.5f;
    float walkAccelerationDefault = 30;
    float walkAngularSpeedDefault = 720;
    float aimSpeedInversedDefault = 0.5f; // higher turns slower
    bool overrideLocomotionAudio = false;
    std::shared_ptr<Engine::Sound> idleClip, walkClip;
    Engine::Ref<Engine::AudioSource> audioSource;
    bool modifyAccelerationForSharpTurns = false;
    float sharpTurnThresshold = 90; // degrees
    float sharpTurnAcceleration = 60;

    float walkSpeed = 0, walkAcceleration = 0, walkAngularSpeed = 0; // with bonuses
    Engine::Ref<Engine::NavAgent> agent;                             // or none
    Engine::Ref<Engine::Animator> animator;
    Engine::RoutineHandle activeRoutine;
    Engine::Ref<IBonusManager> bonusManager;
    bool isWalk = false;
    bool isMovingAcrossNavMeshLink = false;

private:
    Engine::Routine GoToRoutine(Engine::Vec3 point, Callback OnReach, Engine::Vec3 lookAtDirection,
                                float wrapAfterSecs);
    void ReturnToMesh();
    void StopAgent();
    void SetVerticalAxis(float value);
    void SetSpeeds(float factor);
};

} // namespace Tovak
