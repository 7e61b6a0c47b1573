/*
 * Joins the sides from which an enemy is handled: the pool requests and releases it, events and
 * blows change its state, and its states act on the body through the accessors and actions offered
 * here. Protected virtuals let a subclass bring other states or another way to die. The parts
 * found in OnCreated are kept from life to life, while the blackboard and the stun args are made
 * anew by InitBlackboard.
 */
#pragma once

#include "engine/math/Math.h"
#include "engine/scene/Component.h"
#include "game/campaign/enemies/EnemyStateType.h"
#include "game/campaign/enemies/EnemyType.h"
#include "game/combat/IStunnable.h"
#include "game/combat/projectiles/IEnemyShooter.h"
#include "game/core/IResetable.h"
#include "game/core/ISubscriber.h"
#include "game/core/events/CombatEvents.h"
#include "game/core/events/MapEvents.h"
#include "game/core/events/TutorialEvents.h"
#include "game/core/pools/ISpawnable.h"

#include <memory>
#include <vector>

namespace Engine {
class Animator;
class Collider;
class FeedbackSequence;
class Model;
class NavAgent;
} // namespace Engine

namespace Tovak {

class EnemyMovementController;
class EffectsManager;
class EnemyAttackController;
class EnemyAttackable;
class IAttackable;
class RagdollManager;
class SplatterSettingEnemyDeath;
struct StunArgs;

// The brain of one enemy: a state machine, built anew for each life, that the level's events and the
// hits it takes push around. Enemies are pooled.
class EnemyBaseController : public Engine::Component,
                            public ISpawnable,
                            public IResetable,
                            public IStunnable,
                            public IEnemyShooter,
                            public ISubscriber<OnSubMapExit>,
                            public ISubscriber<OnBossKillingBlowLandedArgs>,
                            public ISubscriber<OnMapAboutToExit>,
                            public ISubscriber<OnSubMapWinConditionReached>,
                            public ISubscriber<OnTurretSpawnedEventArgs>,
                            public ISubscriber<OnTurretDestroyedEventArgs>,
                            public ISubscriber<OnCombatTutorialAboutToFinishedEventArgs>
{
public:
    void OnCreated() override;
    void OnEnabled() override;
    void OnUpdate() override;
    void OnDisabled() override;
    void OnDestroyed() override;
    void Describe(Engine::Fields& fields) override;

    Engine::SceneObject& Transform() override { return Object(); }
    // Not to be confused with the protected Init without arguments, which readies the body: this
    // one only stores the callback that HandBack calls.
    void Init(std::function<void(ISpawnable&)> Release) override { ReleaseToPool = std::move(Release); }
    void OnRequested() override;
    void OnRelease() override;
    // Ends the object itself, where HandBack would return a pooled enemy for another life.
    void Clear() override { Object().Destroy(); }
    // OnRelease calls this on itself along with the object's other resettable parts, and does the
    // controller's own clearing directly.
    void _Reset() override {}

    Tovak::EnemyType EnemyType() const { return enemyType; }
    EnemyStateType CurrentState() const { return stateMachine.currentStateType; }
    void ChangeState(EnemyStateType state) { stateMachine.ChangeState(state); }
    // Sets a flag that the states share, and moves an attacking enemy to IDLE.
    void Stun(bool value) override;
    void StartDisappear(); // pops off, then goes back to the pool
    void HandBack();       // at once

    // For its states.
    EnemyAttackController& Attacks() const { return *attackController; }
    EnemyMovementController& Movement() const { return *movementController; }
    EnemyAttackable& Health() const { return *attackable; }
    Engine::Animator& GetAnimator() const { return *animator; }
    Engine::NavAgent* Agent() const { return agent.Get(); }
    // Null if it has none, so callers have to check.
    Engine::FeedbackSequence* PopOffFeedbacks() const { return onPopOffFeedbacks.Get(); }
    void ShowHit(bool hit);
    void Hide(bool hidden);
    void PopOff();     // if it has a way to
    void LeavePaint(); // where it fell
    void GoLimp();     // and flies where the last hit sends it
    // The direction of the last hit over the ground, as long as the push is strong.
    Engine::Vec3 PushForce() const;
    // Public because the states read them; Describe offers them to the content by name.
    Engine::Vec2 idleDurationRange{0.5f, 1.5f}, walkDurationRange{4, 8}; // seconds
    float maxWanderRange = 8, turretDetectionDistance = 8;               // metres
    float hitReactDuration = 0.2f, ragdollDuration = 2;                  // seconds
    float hitForceFactor = 4;                                            // metres per second

    void Handler(const void* sender, const OnSubMapExit& e) override;
    void Handler(const void* sender, const OnBossKillingBlowLandedArgs& e) override;
    void Handler(const void* sender, const OnMapAboutToExit& e) override;
    void Handler(const void* sender, const OnSubMapWinConditionReached& e) override;
    void Handler(const void* sender, const OnTurretSpawnedEventArgs& e) override;
    void Handler(const void* sender, const OnTurretDestroyedEventArgs& e) override;
    void Handler(const void* sender, const OnCombatTutorialAboutToFinishedEventArgs& e) override;

protected:
    // Switches off what a dead enemy must not keep, while the change to DEATH comes from
    // OnHitHandler or OnDiedAlone.
    virtual void OnDeathHandler(Engine::Vec3 direction);
    virtual void OnHitHandler(const void* sender, const OnHitEventArgs& e);
    // OnEnabled relies on this to fill the blackboard as well, so an override has to see to
    // InitBlackboard before it makes its states.
    virtual void InitStateMachine();
    // Died without a hit, of a fall for instance: its death is still to be played and counted.
    virtual void OnDiedAlone();
    // OnUpdate asks this in each frame. An override has to cover every state a dead unit can be
    // in, or OnDiedAlone would be called over and over.
    virtual bool IsDying() const { return CurrentState() == EnemyStateType::DEATH; }

    void Init();
    void UpdateEnemyDifficultyValues();
    void InitBlackboard();

    EnemyStateMachine stateMachine;
    Engine::Ref<EnemyAttackable> attackable;

private:
    void ChangeToDisappearState();
    void RefreshTurrets();
    Engine::Routine Appear();
    Engine::Routine Disappear();
    Engine::Routine Splatter();

    Tovak::EnemyType enemyType = Tovak::EnemyType::ANY;
    EnemyStateType initialState = EnemyStateType::WALK_IN_RANGE;
    // Either may be unset; the code checks before it plays them.
    Engine::Ref<Engine::FeedbackSequence> onSpawnFeedbacks, onPopOffFeedbacks;
    Engine::Color onHitRimColor{1, 1, 1, 0.75f}, normalRimColor{1, 1, 1, 0};

    std::shared_ptr<SplatterSettingEnemyDeath> splatter; // or none

    Engine::Ref<EnemyAttackController> attackController;
    Engine::Ref<EnemyMovementController> movementController;
    Engine::Ref<EffectsManager> effectsManager;
    Engine::Ref<RagdollManager> ragdoll; // or none
    Engine::Ref<Engine::Animator> animator;
    Engine::Ref<Engine::NavAgent> agent;
    Engine::Ref<Engine::Collider> baseCollider;
    Engine::Ref<Engine::Model> _renderer;
    // Gathered once in OnCreated, so that StartDisappear can silence them together.
    std::vector<Engine::Ref<Engine::FeedbackSequence>> allFeedbacks;
    // Empty for an enemy outside a pool, which HandBack then destroys.
    std::function<void(ISpawnable&)> ReleaseToPool;
    Engine::Vec3 originalScale{1};
    // The running Disappear, kept so that a second StartDisappear can replace it.
    Engine::RoutineHandle disappearance;
    // Null until the first InitBlackboard, then replaced for each life.
    std::shared_ptr<StunArgs> stunArgs;
    // One list for all lives: its contents change, the pointer does not.
    std::shared_ptr<TurretTargets> turrets = std::make_shared<TurretTargets>();
};

} // namespace Tovak
