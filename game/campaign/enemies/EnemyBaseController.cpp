/*
 * Carries an enemy through one life after another. OnRequested readies the body and adds the
 * level's effects; OnEnabled builds the blackboard and the states and enters the first of them;
 * OnUpdate then drives the machine. Hits, deaths and level events arrive in handlers, which change
 * the state, after writing to the blackboard what the next state has to know. The states call back
 * for what shows on the body. StartDisappear or HandBack ends the life, and OnRelease leaves the
 * object ready for the next one.
 */
#include "game/campaign/enemies/EnemyBaseController.h"

#include "engine/animation/Animator.h"
#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/log/Log.h"
#include "engine/navigation/NavAgent.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/scene/World.h"
#include "engine/visual/Model.h"
#include "game/campaign/IMapsManagerService.h"
#include "game/campaign/enemies/EnemyMovementController.h"
#include "game/campaign/enemies/states/AttackTargetEnemyState.h"
#include "game/campaign/enemies/states/DeathEnemyState.h"
#include "game/campaign/enemies/states/DisappearEnemyState.h"
#include "game/campaign/enemies/states/DoNothingEnemyState.h"
#include "game/campaign/enemies/states/GetHitEnemyState.h"
#include "game/campaign/enemies/states/IdleEnemyState.h"
#include "game/campaign/enemies/states/WalkInRangeEnemyState.h"
#include "game/campaign/enemies/states/WanderEnemyState.h"
#include "game/campaign/units/RagdollManager.h"
#include "game/combat/ICombatService.h"
#include "game/combat/StunArgs.h"
#include "game/combat/attack/EnemyAttackController.h"
#include "game/combat/clips/AnimConstants.h"
#include "game/combat/effects/EffectsManager.h"
#include "game/combat/looks/ISplatterService.h"
#include "game/combat/looks/SplatterSettingEnemyDeath.h"
#include "game/combat/targets/DazuAttackable.h"
#include "game/combat/targets/EnemyAttackable.h"
#include "game/combat/turret/Turret.h"
#include "game/core/IEventAggregator.h"
#include "game/core/ITracker.h"
#include "game/core/ServiceProvider.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<EnemyBaseController> registration("EnemyBaseController");

constexpr NameHash Locomotion = AnimConstants::LOCOMOTION;

} // namespace

void EnemyBaseController::Describe(Fields& f)
{
    f("enemyType", enemyType)("initialState", initialState)("idleDurationRange", idleDurationRange);
    f("walkDurationRange", walkDurationRange)("maxWanderRange", maxWanderRange);
    f("hitReactDuration", hitReactDuration)("hitForceFactor", hitForceFactor);
    f("ragdollDuration", ragdollDuration)("turretDetectionDistance", turretDetectionDistance);
    f("onSpawnFeedbacks", onSpawnFeedbacks)("onPopOffFeedbacks", onPopOffFeedbacks);
    f("onHitRimColor", onHitRimColor)("normalRimColor", normalRimColor)("splatter", splatter);
}

void EnemyBaseController::OnCreated()
{
    attackController = Find<EnemyAttackController>();
    movementController = Find<EnemyMovementController>();
    attackable = Find<EnemyAttackable>();
    baseCollider = Find<Collider>();
    agent = Find<NavAgent>();
    ragdoll = Find<RagdollManager>();
    animator = FindInChildren<Animator>();
    effectsManager = FindInChildren<EffectsManager>();
    _renderer = FindInChildren<Model>();
    for (FeedbackSequence* feedbacks : Object().FindAllInChildren<FeedbackSequence>())
        allFeedbacks.emplace_back(feedbacks);
    attackable->OnDeath().Add(this, &EnemyBaseController::OnDeathHandler);
    attackable->OnHit().Add(this, &EnemyBaseController::OnHitHandler);
    // Taken before OnEnabled first scales the body to nothing, so that OnRelease has a size to go
    // back to.
    originalScale = GetTransform().LocalScale();
    auto& events = Service<IEventAggregator>();
    // These stay subscribed while the enemy lies in the pool, unlike the ones in OnEnabled, which
    // is why their handlers ask first whether the object is active.
    events.Subscribe<OnTurretSpawnedEventArgs>(this);
    events.Subscribe<OnTurretDestroyedEventArgs>(this);
    events.Subscribe<OnCombatTutorialAboutToFinishedEventArgs>(this);
}

void EnemyBaseController::OnEnabled()
{
    auto& events = Service<IEventAggregator>();
    events.Subscribe<OnSubMapExit>(this);
    events.Subscribe<OnBossKillingBlowLandedArgs>(this);
    events.Subscribe<OnMapAboutToExit>(this);
    events.Subscribe<OnSubMapWinConditionReached>(this);
    // The states must be registered before SetInitialState can pick one, and a rebuild for each
    // life keeps the last one's targets and hits out of it.
    InitStateMachine();
    stateMachine.SetInitialState(initialState);
    GetTransform().SetLocalScale(Vec3(0));
    StartRoutine(Appear());
}

void EnemyBaseController::OnUpdate()
{
    // Health can run out without a hit to report it. OnDiedAlone moves to DEATH, after which
    // IsDying keeps this from starting the death again.
    if (attackable->IsDead() && !IsDying())
        OnDiedAlone();
    stateMachine.Update();
}

void EnemyBaseController::OnDisabled()
{
    auto& events = Service<IEventAggregator>();
    events.Unsubscribe<OnSubMapExit>(this);
    events.Unsubscribe<OnBossKillingBlowLandedArgs>(this);
    events.Unsubscribe<OnMapAboutToExit>(this);
    events.Unsubscribe<OnSubMapWinConditionReached>(this);
    // Appear, Disappear and Splatter may still be waiting, and must not act on a body that is out
    // of play.
    StopAllRoutines();
}

void EnemyBaseController::OnDestroyed()
{
    stateMachine.Dispose();
}

// Pooled enemies

void EnemyBaseController::OnRequested()
{
    // Init comes first because it switches the effects manager back on before the level's effects
    // are added to it.
    Init();
    UpdateEnemyDifficultyValues();
}

void EnemyBaseController::Init()
{
    ShowHit(false);
    animator->Play(Locomotion);
    agent->SetUpdatesPosition(true);
    agent->SetEnabled(true);
    baseCollider->SetEnabled(true);
    effectsManager->SetEnabled(true); // its last death switched it off
    Object().SetActive(true);
    // The agent may still stand where the last life ended, so it is brought to where the object is
    // now.
    agent->Warp(GetTransform().Position());
}

void EnemyBaseController::UpdateEnemyDifficultyValues()
{
    const auto& maps = Service<IMapsManagerService>();
    const auto effects = Service<ICombatService>().GetEnemyProgressionEffects(maps.SelectedLevelDifficulty(),
                                                                              maps.SelectedLevelIndex());
    for (const EffectData& effect : effects)
        effectsManager->AddEffect(effect);
}

void EnemyBaseController::OnRelease()
{
    agent->SetEnabled(false);
    Object().SetActive(false);
    GetTransform().SetLocalScale(originalScale);
    agent->SetUpdatesPosition(false);
    stateMachine.Dispose();
    // This controller is among the parts found, but its own _Reset is empty: what it has to clear
    // is cleared here and in InitBlackboard.
    for (IResetable* part : Object().FindAll<IResetable>())
        part->_Reset();
}

void EnemyBaseController::HandBack()
{
    // An enemy that was given no callback has no pool to go back to and is destroyed.
    if (ReleaseToPool)
        ReleaseToPool(*this);
    else
        Object().Destroy();
}

Routine EnemyBaseController::Appear()
{
    co_await NextFrame();
    if (onSpawnFeedbacks)
        onSpawnFeedbacks->Play();
}

void EnemyBaseController::StartDisappear()
{
    // An enemy that is already inactive must not be handed back again.
    if (!Object().IsActive())
        return;
    // The pop-off feedbacks may be in this list too, so the stopping has to come before Disappear
    // plays them.
    for (const Ref<FeedbackSequence>& feedbacks : allFeedbacks)
        if (feedbacks)
            feedbacks->Stop();
    // Two calls would otherwise leave two routines waiting, each with its own HandBack at the end.
    disappearance.Stop();
    disappearance = StartRoutine(Disappear());
}

Routine EnemyBaseController::Disappear()
{
    // A pop-off of 0.8 seconds delays HandBack by 0.8 seconds, so that it can be seen; without one
    // there is no wait.
    if (onPopOffFeedbacks) {
        PopOff();
        co_await Seconds(onPopOffFeedbacks->TotalDuration());
    }
    HandBack();
}

// The state machine

void EnemyBaseController::InitBlackboard()
{
    stateMachine.Dispose();
    // A new object for each life, so that a stun from the last one does not carry over. Stun keeps
    // writing to it, and the states see the change through the shared pointer.
    stunArgs = std::make_shared<StunArgs>();
    const Ref<IAttackable> hero = Service<ITracker<DazuAttackable>>().GetRandom();
    // An empty hit gives PushForce something to read before the first blow lands.
    stateMachine.SetBlackBoardValue(EnemyKeys::HitArgs, OnHitEventArgs());
    stateMachine.SetBlackBoardValue(EnemyKeys::StunArgs, stunArgs);
    stateMachine.SetBlackBoardValue(EnemyKeys::DazuAttackable, hero);
    stateMachine.SetBlackBoardValue(EnemyKeys::CurrentTarget, Ref<IAttackable>());
    stateMachine.SetBlackBoardValue(EnemyKeys::IsBossMap, Service<IMapsManagerService>().IsBossMap());
    // The pointer is shared, not the list copied: RefreshTurrets changes the list in place, and
    // the blackboard needs no new value.
    stateMachine.SetBlackBoardValue(EnemyKeys::Turrets, turrets);
    RefreshTurrets();
}

void EnemyBaseController::InitStateMachine()
{
    // State constructors may read the blackboard, as the chicken's attack state does, so it has to
    // be filled before any state is made.
    InitBlackboard();
    // The empty type_identity argument only carries the state's type, from which the lambda
    // deduces what to build. Each state gets this controller and the machine it belongs to.
    const auto make = [this]<class State>(std::type_identity<State>) {
        return std::make_shared<State>(*this, stateMachine);
    };
    stateMachine.Init({{EnemyStateType::WALK_IN_RANGE, make(std::type_identity<WalkInRangeEnemyState>())},
                       {EnemyStateType::ATTACK, make(std::type_identity<AttackTargetEnemyState>())},
                       {EnemyStateType::WANDER, make(std::type_identity<WanderEnemyState>())},
                       {EnemyStateType::GET_HIT, make(std::type_identity<GetHitEnemyState>())},
                       {EnemyStateType::DEATH, make(std::type_identity<DeathEnemyState>())},
                       {EnemyStateType::IDLE, make(std::type_identity<IdleEnemyState>())},
                       {EnemyStateType::DISAPPEAR, make(std::type_identity<DisappearEnemyState>())},
                       {EnemyStateType::DO_NOTHING, make(std::type_identity<DoNothingEnemyState>())}});
}

void EnemyBaseController::OnHitHandler(const void*, const OnHitEventArgs& e)
{
    // Written before the change of state, so that the state being entered, and PushForce, work
    // with this hit and not the one before.
    stateMachine.SetBlackBoardValue(EnemyKeys::HitArgs, e);
    ChangeState(e.IsDeathblow ? EnemyStateType::DEATH : EnemyStateType::GET_HIT);
}

void EnemyBaseController::OnDeathHandler(Vec3)
{
    // Off until Init switches it on for the next life, as is the collider below.
    effectsManager->SetEnabled(false);
    movementController->OnDeath();
    baseCollider->SetEnabled(false);
}

void EnemyBaseController::OnDiedAlone()
{
    // Stands in for the missing blow: no direction, but marked as a deathblow, so that DEATH does
    // not read an older hit.
    stateMachine.SetBlackBoardValue(EnemyKeys::HitArgs, OnHitEventArgs{Vec3(0), true});
    ChangeState(EnemyStateType::DEATH);
}

void EnemyBaseController::Stun(bool value)
{
    // There are no args before the first InitBlackboard, and so nothing to stun.
    if (!stunArgs)
        return;
    stunArgs->IsStunned = value;
    // Only an attack is broken off. In other states just the flag changes, and taking the stun
    // away never changes the state by itself.
    if (value && CurrentState() == EnemyStateType::ATTACK)
        ChangeState(EnemyStateType::IDLE); // where it sways until the stun is over
}

// What its states do with the body

void EnemyBaseController::ShowHit(bool hit)
{
    if (_renderer)
        _renderer->SetFlash(hit ? onHitRimColor : normalRimColor);
}

void EnemyBaseController::Hide(bool hidden)
{
    if (_renderer)
        _renderer->SetEnabled(!hidden);
}

void EnemyBaseController::PopOff()
{
    if (ragdoll)
        ragdoll->Settle();
    if (onPopOffFeedbacks)
        onPopOffFeedbacks->Play();
}

void EnemyBaseController::GoLimp()
{
    if (!ragdoll)
        return;
    ragdoll->EnableRagdoll(true);
    if (_renderer)
        _renderer->SetOutline({0, 0, 0, 0}); // it may have been about to strike
    constexpr float Lift = 0.7f;
    // Normalizing drops hitForceFactor again, so only the direction counts here. A hit along (3,
    // 2, 4) gives a flat (0.6, 0, 0.8), and with the lift the ragdoll gets (0.6, 0.7, 0.8).
    ragdoll->ApplyForce(Normalized(PushForce()) + Up * Lift);
}

void EnemyBaseController::LeavePaint()
{
    // Both the settings and the service are optional; without either there is simply no paint.
    if (splatter && ServiceProvider::FindService<ISplatterService>())
        StartRoutine(Splatter());
}

Routine EnemyBaseController::Splatter()
{
    // The position is read after this wait, so the paint lands around where the body is by then.
    co_await Seconds(splatter->SplatterDelay());
    Random& random = GetWorld().GetRandom();
    for (int i = 0; i < splatter->SplatterCount(); ++i) {
        const Vec3 way = random.InSphere();
        const Vec3 above = GetTransform().Position() + Vec3(way.x, 0.5f, way.z);
        // The ray starts half a metre above the enemy's position, and the same half metre is added
        // to its reach. With a floor distance of 0.3 it is 0.8 long and ends 0.3 below that
        // position. A ray that finds no floor leaves no paint.
        const float reach = splatter->DistanceFromFloor() + 0.5f;
        if (const RayHit floor = Physics::Raycast(above, -Up, reach, splatter->FloorLayerMask()))
            Service<ISplatterService>().Spawn(floor.point, way);
    }
}

Vec3 EnemyBaseController::PushForce() const
{
    Vec3 direction = stateMachine.GetBlackboardValue<OnHitEventArgs>(EnemyKeys::HitArgs).HitDirection;
    // The height is dropped before normalizing, so a blow from above pushes as hard over the
    // ground as a level one. With a factor of 4, a hit along (3, 2, 4) becomes (2.4, 0, 3.2).
    direction.y = 0;
    return Normalized(direction) * hitForceFactor;
}

// The level's course

void EnemyBaseController::ChangeToDisappearState()
{
    // Several of these events can come for one ending. A pooled enemy ignores them, a dying one
    // finishes its death, and one that is already disappearing does not start over.
    if (Object().IsActive() && !IsDying() && CurrentState() != EnemyStateType::DISAPPEAR)
        ChangeState(EnemyStateType::DISAPPEAR);
}

void EnemyBaseController::Handler(const void*, const OnSubMapExit&)
{
    ChangeToDisappearState();
}

void EnemyBaseController::Handler(const void*, const OnBossKillingBlowLandedArgs&)
{
    ChangeToDisappearState();
}

void EnemyBaseController::Handler(const void*, const OnMapAboutToExit&)
{
    ChangeToDisappearState();
}

void EnemyBaseController::Handler(const void*, const OnSubMapWinConditionReached&)
{
    ChangeToDisappearState();
}

void EnemyBaseController::Handler(const void*, const OnCombatTutorialAboutToFinishedEventArgs&)
{
    if (Object().IsActive() && !IsDying())
        ChangeState(EnemyStateType::DISAPPEAR);
}

void EnemyBaseController::Handler(const void*, const OnTurretSpawnedEventArgs&)
{
    // A pooled enemy can skip this, since InitBlackboard refreshes the list at the start of its
    // next life.
    if (Object().IsActive())
        RefreshTurrets();
}

void EnemyBaseController::Handler(const void*, const OnTurretDestroyedEventArgs&)
{
    if (Object().IsActive())
        RefreshTurrets();
}

void EnemyBaseController::RefreshTurrets()
{
    // Cleared and refilled rather than replaced, because the blackboard holds a pointer to this
    // very list.
    turrets->clear();
    for (const Turret* turret : Service<ITracker<Turret>>().GetAll())
        turrets->emplace_back(turret->Find<IAttackable>());
}

} // namespace Tovak
