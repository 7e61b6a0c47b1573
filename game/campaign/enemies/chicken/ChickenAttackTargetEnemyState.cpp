/*
 * Runs the chicken's attack as a smaller state machine inside the enemy's own, made of a charge, a
 * flight to the target and an explosion. The sub-states share one args object and a blackboard of
 * their own, to which OnEnter copies the target and the explode flag before it picks the first
 * step.
 */
#include "game/campaign/enemies/chicken/ChickenAttackTargetEnemyState.h"

#include "game/combat/IAttackable.h"

namespace Tovak {

ChickenAttackTargetEnemyState::ChickenAttackTargetEnemyState(EnemyBaseController& chicken,
                                                             EnemyStateMachine& stateMachine,
                                                             const ChickenAttack& attack)
    : EnemyState(chicken, stateMachine)
{
    // Read at construction, so the outer blackboard must hold these args and the ChargeArgs before
    // this state is made.
    const auto args =
        stateMachine.GetBlackboardValue<std::shared_ptr<AttackSubStateArgs>>(ChickenKeys::AtkSubStateArgs);
    // Only a first value: OnEnter sets the target for each attack.
    subMachine.SetBlackBoardValue(EnemyKeys::CurrentTarget, Hero());
    subMachine.SetBlackBoardValue(ChickenKeys::DoDamageOnDeath, attack.doDamageOnDeath);
    subMachine.SetBlackBoardValue(
        ChickenKeys::ChargeArgs,
        stateMachine.GetBlackboardValue<std::shared_ptr<ChargeArgs>>(ChickenKeys::ChargeArgs));
    subMachine.Init(
        {{ChickenSubStateType::CHARGE, std::make_shared<ChargeEnemyState>(chicken, attack, subMachine, args)},
         {ChickenSubStateType::FLY_TO_TARGET,
          std::make_shared<FlyToTargetEnemyState>(chicken, attack, subMachine, args)},
         {ChickenSubStateType::EXPLODE,
          std::make_shared<ExplodeEnemyState>(chicken, attack, subMachine, args)}});
}

void ChickenAttackTargetEnemyState::OnEnter()
{
    EnemyState::OnEnter();
    auto target = stateMachine.GetBlackboardValue<Engine::Ref<IAttackable>>(EnemyKeys::CurrentTarget);
    if (!target) // shot down before it had chosen one
        target = Hero();
    const bool explodeInstant = stateMachine.GetBlackboardValue<bool>(ChickenKeys::ExplodeInstant);
    // The sub-states are built on the inner machine, so both values have to be there before
    // ChangeState enters one.
    subMachine.SetBlackBoardValue(EnemyKeys::CurrentTarget, target);
    subMachine.SetBlackBoardValue(ChickenKeys::ExplodeInstant, explodeInstant);
    // With the flag set, charge and flight are skipped.
    subMachine.ChangeState(explodeInstant ? ChickenSubStateType::EXPLODE : ChickenSubStateType::CHARGE);
}

void ChickenAttackTargetEnemyState::OnExit()
{
    // Keeps a repeated exit from reaching the inner machine twice.
    if (OnExitOnce())
        subMachine.OnExit();
}

void ChickenAttackTargetEnemyState::Dispose()
{
    EnemyState::Dispose();
    subMachine.Dispose();
}

// The hero may die of the very explosion: the chicken then is past wandering.
void ChickenAttackTargetEnemyState::OnDazuDeath()
{
    if (subMachine.currentStateType != ChickenSubStateType::EXPLODE)
        EnemyState::OnDazuDeath();
}

} // namespace Tovak
