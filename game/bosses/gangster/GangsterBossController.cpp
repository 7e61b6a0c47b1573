/*
 * Gives a boss on a truck its state machine and two states of its own. The walking state drives to
 * a random point and hands over to ATTACK on arrival; the attacking state picks one attack, may
 * drive meanwhile, and hands over to IDLE. Both work through callbacks that can come late, so each
 * keeps an isActive flag that OnEnter raises and OnExit drops. The states hold references to the
 * boss, its movement controller and the current arena, so these must outlive the machine.
 */
#include "engine/animation/Animator.h"
#include "engine/content/Fields.h"
#include "engine/scene/World.h"
#include "game/bosses/common/BossAttackController.h"
#include "game/bosses/common/BossAttackable.h"
#include "game/bosses/common/BossController.h"
#include "game/bosses/common/IdleBossState.h"
#include "game/campaign/IMapsManagerService.h"
#include "game/campaign/maps/MapRoot.h"
#include "game/campaign/maps/SubMapInfo.h"
#include "game/campaign/units/BaseMovementController.h"
#include "game/combat/IAttackable.h"
#include "game/core/ServiceProvider.h"
#include "game/core/utils/IListExtensions.h"

using namespace Engine;

namespace Tovak {

namespace {

// Around the middle of the arena, most often near its edge.
Vec3 DrawRingPoint(MapRoot& arena)
{
    Random& random = World::Get().GetRandom();
    // The direction is flattened without being normalised again, so the point can lie nearer than
    // the radius. With a range of 20 the radius is 14 to 20; a direction of (0.8, 0.6, 0) and a
    // radius of 16 end 12.8 from the middle.
    const Vec3 way = random.OnSphere();
    const float range = arena.SubMapInfo()->MapRange();
    const float radius = random.Float(0.7f * range, range);
    return arena.GetWorldPosition() + Vec3(way.x, 0, way.z) * radius;
}

// Off to another place. Hits don't stop the truck; he only complains.
class WalkToRandomPointGangsterBossState : public IState, public Trackable
{
public:
    WalkToRandomPointGangsterBossState(BossController& boss, BaseMovementController& movementController,
                                       MapRoot& arena)
        : boss(boss), movementController(movementController), arena(arena)
    {
    }
    void OnEnter() override
    {
        // Raised before the drive is asked for, so that an arrival told from within GoToPoint
        // would already count.
        isActive = true;
        delayBetweenGetHit = boss.Machine().GetBlackboardValue<float>(BossKeys::DelayBetweenGetHit);
        boss.Health().OnHit().Add(this, &WalkToRandomPointGangsterBossState::OnGetHitHandler);
        movementController.GoToPoint(DrawRingPoint(arena), [this] {
            if (isActive)
                boss.Machine().ChangeState(EnemyStateType::ATTACK);
        });
    }
    void OnUpdate() override
    {
        // The timer runs after an accepted hit. With a delay of 0.5 s, a hit starts the animation
        // and further ones are ignored until the timer has reached 0.5.
        if (!hitTimerOn)
            return;
        timer += boss.GetWorld().GetTime().Delta();
        hitTimerOn = timer < delayBetweenGetHit;
    }
    void OnExit() override
    {
        // Dropped first, so that nothing called while the drive is being stopped can change the
        // state once more.
        isActive = false;
        movementController.StopMoveRoutine();
        boss.Health().OnHit().Remove(this, &WalkToRandomPointGangsterBossState::OnGetHitHandler);
    }

private:
    void OnGetHitHandler()
    {
        if (hitTimerOn)
            return;
        timer = 0;
        hitTimerOn = true;
        boss.Figure().SetTrigger(BossController::GET_HIT);
    }

    BossController& boss;
    BaseMovementController& movementController;
    MapRoot& arena;
    bool isActive = false, hitTimerOn = false;
    float delayBetweenGetHit = 0, timer = 0; // seconds
};

// One attack, sometimes fired from the moving truck. It is over when both have ended.
class AttackGangsterBossState : public IState
{
public:
    AttackGangsterBossState(BossController& boss, BaseMovementController& movementController, MapRoot& arena,
                            float moveAndAttackChance)
        : boss(boss), movementController(movementController), arena(arena),
          moveAndAttackChance(moveAndAttackChance)
    {
    }
    void OnEnter() override
    {
        isActive = true;
        // Either part may end first, so both are open again before one of them starts.
        attackFinished = moveFinished = false;
        const auto target = boss.Machine().GetBlackboardValue<Ref<IAttackable>>(EnemyKeys::DazuAttackable);
        const auto attacks = boss.Attacks().GetAvailableAttacks(target.Get());
        // Turns back before a drive or an attack has begun, so there is nothing to undo.
        if (attacks.empty() || !target)
            return boss.Machine().ChangeState(EnemyStateType::IDLE);
        Random& random = boss.GetWorld().GetRandom();
        const AttackType picked = Multiplayer::IListExtensions::GetRandom(attacks);
        // The dash moves the truck itself.
        if (picked != AttackType::DASH && moveAndAttackChance > random.Unit())
            movementController.GoToPoint(DrawRingPoint(arena), [this] { Finish(moveFinished); });
        else
            moveFinished = true;
        // By now moveFinished is settled: true without a drive, otherwise left to the drive's
        // callback. Were it set after this call, an attack that ended at once would find the wrong
        // value.
        boss.Attacks().Attack(
            target.Get(), [this] { Finish(attackFinished); }, picked);
    }
    void OnExit() override
    {
        isActive = false;
        boss.Attacks().StopAttackRoutine();
        movementController.StopMoveRoutine();
    }

private:
    void Finish(bool& part)
    {
        // The part is one of the two flags, passed by reference. If the attack ends after 2 s and
        // the drive after 3 s, the first call just notes its flag and the second one changes the
        // state.
        part = true;
        if (isActive && attackFinished && moveFinished)
            boss.Machine().ChangeState(EnemyStateType::IDLE);
    }

    BossController& boss;
    BaseMovementController& movementController;
    MapRoot& arena;
    // Copied when the states are built, so a later change of the boss's field doesn't reach it. At
    // 0.5 a draw of 0.3 starts a drive and a draw of 0.8 doesn't.
    const float moveAndAttackChance;
    bool isActive = false, attackFinished = false, moveFinished = false;
};

// He never leaves his truck.
class GangsterBossController : public BossController
{
public:
    void OnCreated() override
    {
        BossController::OnCreated();
        // InitStateMachine dereferences this, so it has to be found before the machine is built.
        movementController = Find<BaseMovementController>();
    }
    using BossController::Handler;
    // The using line above keeps the base's other Handler overloads visible, which this override
    // would hide.
    void Handler(const void* sender, const OnMapStarPlayEventArgs& e) override
    {
        BossController::Handler(sender, e);
        attackController->StartCoolDowns({AttackType::HEAVY, AttackType::DASH}); // he begins gently
    }
    void Describe(Fields& f) override
    {
        BossController::Describe(f);
        f("moveAndAttackChance", moveAndAttackChance);
    }

protected:
    void InitStateMachine() override
    {
        BossController::InitStateMachine();
        // The arena is looked up once and the states keep the reference, so the current map must
        // be in place by now.
        MapRoot& arena = Service<IMapsManagerService>().GetCurrentMapRoot();
        BaseMovementController& mover = *movementController;
        // Both idle states are of the same type and differ in their range of durations alone.
        const auto idle = [this, &mover](Vec2 range) {
            return std::make_shared<IdleBossState>(*this, mover, range);
        };
        using enum EnemyStateType;
        stateMachine->Init(
            {{ATTACK, std::make_shared<AttackGangsterBossState>(*this, mover, arena, moveAndAttackChance)},
             {WALK_IN_RANGE, std::make_shared<WalkToRandomPointGangsterBossState>(*this, mover, arena)},
             {DEATH, MakeDeathState()},
             {IDLE, idle(afterAttackIdleDurationRange)},
             {IDLE_INFINITE, idle({0, 0})}});
    }

private:
    float moveAndAttackChance = 0.5f;
    Ref<BaseMovementController> movementController;
};

const RegisterComponent<GangsterBossController> registration("GangsterBossController");

} // namespace

} // namespace Tovak
