/*
 * Runs Chester's fight as a loop of states: WALK_IN_RANGE picks the kind of attack, ATTACK carries
 * it out, and IDLE leaves him open until its time is up or a hit sends him to GET_HIT. The states
 * share no pointers to each other and pass their choices on through the blackboard, so a value
 * must be written before the ChangeState that leads to its reader. ChesterBossController fills in
 * the first values and builds the states.
 */
#include "engine/animation/Animator.h"
#include "engine/scene/World.h"
#include "game/bosses/chester/ChesterBossMovementController.h"
#include "game/bosses/common/BossAttackController.h"
#include "game/bosses/common/BossAttackable.h"
#include "game/bosses/common/BossController.h"
#include "game/bosses/common/GetHitBossState.h"
#include "game/combat/IAttackable.h"
#include "game/core/utils/IListExtensions.h"

using namespace Engine;

namespace Tovak {

namespace {

// Blackboard keys known only here: the first goes from the walk state to the attack, the second
// from the attack to the idle.
constexpr const char* IS_BALLOON_ATTACK = "IsBalloonAttack"; // bool
constexpr const char* IDLE_DURATION = "IdleDuration";        // float, seconds

// No walk at all: he decides what comes next, and does it at once.
class WalkToDizChesterBossState : public IState
{
public:
    WalkToDizChesterBossState(BossController& boss, float teleportToAttackChance)
        : boss(boss), teleportToAttackChance(teleportToAttackChance)
    {
    }
    void OnEnter() override
    {
        // With a chance of 0.5 a roll of 0.3 asks for balloons and a roll of 0.8 does not. If
        // every balloon attack is cooling down, the flag stays false and a normal attack follows.
        const bool wantsBalloons = teleportToAttackChance >= boss.GetWorld().GetRandom().Unit();
        boss.Machine().SetBlackBoardValue(
            IS_BALLOON_ATTACK, wantsBalloons && !boss.Attacks().GetAvailableAttacks(nullptr).empty());
        // Comes last, because the attack state reads the flag as it is entered.
        boss.Machine().ChangeState(EnemyStateType::ATTACK);
    }

private:
    BossController& boss;
    const float teleportToAttackChance;
};

// Makes one attack per stay. The target is read from the blackboard in the constructor, so it has
// to be there before the states are built.
class AttackChesterBossState : public IState
{
public:
    AttackChesterBossState(BossController& boss, Vec2 idleDurationRange)
        : boss(boss), idleDurationRange(idleDurationRange),
          target(boss.Machine().GetBlackboardValue<Ref<IAttackable>>(EnemyKeys::DazuAttackable))
    {
    }
    void OnEnter() override
    {
        isActive = true;
        AttackType type = AttackType::NORMAL;
        // The walk state raises the flag only after finding the list of attacks non-empty, and
        // GetRandom relies on that.
        if (boss.Machine().GetBlackboardValue<bool>(IS_BALLOON_ATTACK))
            type = Multiplayer::IListExtensions::GetRandom(boss.Attacks().GetAvailableAttacks(target.Get()));
        if (target)
            boss.Attacks().Attack(
                target.Get(), [this] { OnAttackFinished(); }, type);
    }
    void OnExit() override
    {
        // Lowered before the routine is stopped, so an ending told from then on no longer changes
        // the state.
        isActive = false;
        boss.Attacks().StopAttackRoutine();
        // An idle that follows an attack therefore starts with no delay running, and the first hit
        // counts.
        boss.Machine().SetBlackBoardValue(BossKeys::HitTimerOn, false);
    }

private:
    void OnAttackFinished()
    {
        if (!isActive) // the end of an attack may be told twice
            return;
        // Rolled anew after each attack and stored before the change, since the idle state reads
        // it on entry.
        boss.Machine().SetBlackBoardValue(
            IDLE_DURATION, boss.GetWorld().GetRandom().Float(idleDurationRange.x, idleDurationRange.y));
        boss.Machine().ChangeState(EnemyStateType::IDLE);
    }

    BossController& boss;
    const Vec2 idleDurationRange;
    const Ref<IAttackable> target;
    bool isActive = false;
};

// His moment of weakness: he only turns after the hero. A hit ends it, and then he is angry.
class IdleChesterBossState : public IState, public Trackable
{
public:
    IdleChesterBossState(BossController& boss, ChesterBossMovementController& movementController)
        : boss(boss), movementController(movementController),
          target(boss.Machine().GetBlackboardValue<Ref<IAttackable>>(EnemyKeys::DazuAttackable))
    {
    }
    // Listens for hits only between OnEnter and OnExit, so hits in other states never reach this
    // handler. The blackboard values are copied here, and a later change to them has no effect on
    // the current stay.
    void OnEnter() override
    {
        movementController.PlayIdleClip();
        boss.Health().OnHit().Add(this, &IdleChesterBossState::OnGetHitHandler);
        delayBetweenGetHitReaction = boss.Machine().GetBlackboardValue<float>(BossKeys::DelayBetweenGetHit);
        duration = boss.Machine().GetBlackboardValue<float>(IDLE_DURATION);
        hitTimerOn = boss.Machine().GetBlackboardValue<bool>(BossKeys::HitTimerOn);
        timer = 0;
    }
    void OnUpdate() override
    {
        const float seconds = boss.GetWorld().GetTime().Delta();
        if (hitTimerOn) {
            getHitTimer += seconds;
            hitTimerOn = getHitTimer < delayBetweenGetHitReaction;
        }
        TurnToTarget(seconds);
        // A duration of zero or less means no time limit: he goes on turning until something else
        // changes the state.
        if (duration <= 0)
            return;
        timer += seconds;
        if (timer > duration)
            boss.Machine().ChangeState(EnemyStateType::WALK_IN_RANGE);
    }
    void OnExit() override
    {
        movementController.StopIdleClip();
        boss.Health().OnHit().Remove(this, &IdleChesterBossState::OnGetHitHandler);
    }

private:
    void TurnToTarget(float seconds)
    {
        if (!target)
            return;
        Transform& self = boss.GetTransform();
        const Vec3 way = target->GetWorldPosition() - self.Position();
        // Height is dropped so that he doesn't tilt, and a way of 0.01 or less is skipped because
        // it gives no direction to look in. At 240 degrees per second, a frame of 0.02 seconds
        // turns him by at most 4.8 degrees.
        if (const Vec3 level(way.x, 0, way.z); Length(level) > 0.01f)
            self.SetRotation(RotateTowards(self.Rotation(), LookRotation(level),
                                           movementController.RotationSpeed() * seconds));
    }
    void OnGetHitHandler()
    {
        // Once he is dead a hit must not ask for GET_HIT, or it would compete with the death
        // state.
        if (hitTimerOn || boss.Health().IsDead())
            return;
        // Stores the whole duration and not what is left: hit 1.2 seconds into an idle of 3, he
        // gets 3 seconds again, as the timer restarts on entry.
        boss.Machine().SetBlackBoardValue(IDLE_DURATION, duration);
        boss.Machine().ChangeState(EnemyStateType::GET_HIT);
    }

    BossController& boss;
    ChesterBossMovementController& movementController;
    const Ref<IAttackable> target;
    float timer = 0, duration = 0;
    float getHitTimer = 0, delayBetweenGetHitReaction = 0;
    bool hitTimerOn = false;
};

// A chest with a grudge. Even after a win he can't stop showing off.
class ChesterBossController : public BossController
{
public:
    void OnCreated() override
    {
        BossController::OnCreated();
        // InitStateMachine dereferences this, so it has to be found before that runs.
        movementController = Find<ChesterBossMovementController>();
    }

protected:
    void InitStateMachine() override
    {
        BossController::InitStateMachine();
        EnemyStateMachine& machine = *stateMachine;
        machine.SetBlackBoardValue(IS_BALLOON_ATTACK, false);
        const Vec2 idle = afterAttackIdleDurationRange;
        // Gives a length to an idle entered before the first attack has rolled one.
        machine.SetBlackBoardValue(IDLE_DURATION, GetWorld().GetRandom().Float(idle.x, idle.y));
        using enum EnemyStateType;
        // The teleport chance and the idle range are copied into the states here, so later changes
        // to them go unnoticed, while the rotation speed is read afresh each frame. Both idle
        // entries are the same class with separate timers, and IDLE_INFINITE too ends once a
        // positive IDLE_DURATION has passed.
        machine.Init({{WALK_IN_RANGE, std::make_shared<WalkToDizChesterBossState>(
                                          *this, movementController->TeleportToAttackChance())},
                      {ATTACK, std::make_shared<AttackChesterBossState>(*this, idle)},
                      {GET_HIT, std::make_shared<GetHitBossState>(*this)},
                      {DEATH, MakeDeathState()},
                      {IDLE, std::make_shared<IdleChesterBossState>(*this, *movementController)},
                      {IDLE_INFINITE, std::make_shared<IdleChesterBossState>(*this, *movementController)}});
    }

private:
    Ref<ChesterBossMovementController> movementController;
};

const RegisterComponent<ChesterBossController> registration("ChesterBossController");

} // namespace

} // namespace Tovak
