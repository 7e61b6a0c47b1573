#pragma once

#include "game/campaign/enemies/chicken/ChickenSubStates.h"
#include "game/campaign/enemies/states/EnemyState.h"

namespace Tovak {

// Swells, flies at its target and explodes.
class ChickenAttackTargetEnemyState : public EnemyState
{
public:
    ChickenAttackTargetEnemyState(EnemyBaseController& chicken, EnemyStateMachine& stateMachine,
                                  const ChickenAttack& attack);
    void OnEnter() override;
    void OnUpdate() override { subMachine.Update(); }
    void OnExit() override;
    void Dispose() override;

private:
    void OnDazuDeath() override;

    ChickenSubStateMachine subMachine;
};

} // namespace Tovak
