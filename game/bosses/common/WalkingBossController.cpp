#include "game/bosses/common/WalkingBossController.h"

#include "engine/scene/World.h"
#include "game/bosses/common/BossMovementController.h"
#include "game/bosses/common/GetHitBossState.h"
#include "game/bosses/common/IdleBossState.h"
#include "game/bosses/common/WalkToDizBossState.h"
#include "game/combat/IAttackable.h"

namespace Tovak {

void WalkingBossController::OnCreated()
{
    BossController::OnCreated();
    movementController = Find<BossMovementController>();
}

void WalkingBossController::InitStateMachine()
{
    BossController::InitStateMachine();
    EnemyStateMachine& machine = *stateMachine;
    const Engine::Vec2 walk = movementController->AfterSpecialAttackWalkDurationRange();
    machine.SetBlackBoardValue(EnemyKeys::CurrentTarget, Engine::Ref<IAttackable>());
    machine.SetBlackBoardValue(BossKeys::IsSpecialAttack, false);
    machine.SetBlackBoardValue(BossKeys::WalkDuration, GetWorld().GetRandom().Float(walk.x, walk.y));

    const auto idle = [this](Engine::Vec2 range) {
        return std::make_shared<IdleBossState>(*this, *movementController, range);
    };
    using enum EnemyStateType;
    machine.Init({{WALK_IN_RANGE, std::make_shared<WalkToDizBossState>(*this, *movementController)},
                  {ATTACK, MakeAttackState()},
                  {GET_HIT, std::make_shared<GetHitBossState>(*this)},
                  {DEATH, MakeDeathState()},
                  {IDLE, idle(afterAttackIdleDurationRange)},
                  {IDLE_INFINITE, idle({0, 0})}});
}

} // namespace Tovak
