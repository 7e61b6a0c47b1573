#include "game/campaign/enemies/states/WalkInRangeEnemyState.h"

#include "engine/navigation/Navigation.h"
#include "game/campaign/enemies/EnemyMovementController.h"
#include "game/combat/attack/EnemyAttackController.h"

using namespace Engine;

namespace Tovak {

namespace {

constexpr float PathUpdateTime = 0.5f; // seconds

} // namespace

void WalkInRangeEnemyState::OnEnter()
{
    EnemyState::OnEnter();
    walkTimer = timer = 0;
    walkDuration = Draw(enemy.walkDurationRange);
    currentTarget = Hero();
    turrets = stateMachine.GetBlackboardValue<std::shared_ptr<TurretTargets>>(EnemyKeys::Turrets);
}

void WalkInRangeEnemyState::OnUpdate()
{
    if (IsStunned()) {
        stateMachine.ChangeState(EnemyStateType::IDLE);
        return;
    }
    ChooseTarget();
    if (!currentTarget)
        return;
    bool weaponReady = false, inRange = false, clearPath = false;
    enemy.Attacks().CanAttack(currentTarget.Get(), weaponReady, inRange, clearPath);
    if (weaponReady && inRange && clearPath) {
        stateMachine.SetBlackBoardValue(EnemyKeys::CurrentTarget, currentTarget);
        stateMachine.ChangeState(EnemyStateType::ATTACK);
    } else if (inRange && !weaponReady) {
        // stays where it is until the weapon is
    } else if ((walkTimer += Delta()) > walkDuration)
        stateMachine.ChangeState(EnemyStateType::IDLE);
    else if ((timer += Delta()) > PathUpdateTime) {
        timer = 0;
        FollowTarget();
    }
}

void WalkInRangeEnemyState::ChooseTarget()
{
    const Vec3 position = enemy.GetTransform().Position();
    for (const Ref<IAttackable>& turret : *turrets)
        if (turret && Distance(turret->GetWorldPosition(), position) < enemy.turretDetectionDistance) {
            currentTarget = turret;
            turretDetected = true;
            return;
        }
    if (!turretDetected || !currentTarget)
        currentTarget = Hero();
}

void WalkInRangeEnemyState::FollowTarget()
{
    NavHit place;
    if (Navigation::Sample(currentTarget->GetWorldPosition(),
                           BaseMovementController::SamplePositionMaxDistance, place,
                           BaseMovementController::WalkableMask()))
        enemy.Movement().UpdateDestinationPoint(place.position, [] {});
}

void WalkInRangeEnemyState::OnExit()
{
    if (OnExitOnce())
        enemy.Movement().StopMoveRoutine();
}

} // namespace Tovak
