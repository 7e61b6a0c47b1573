#pragma once

#include "game/bosses/common/BossController.h"

namespace Tovak {

class BossMovementController;

// A boss who goes after the hero on his feet. How his attacks follow each other is his own.
class WalkingBossController : public BossController
{
public:
    void OnCreated() override;

protected:
    void InitStateMachine() override;
    virtual std::shared_ptr<IState> MakeAttackState() = 0;

    Engine::Ref<BossMovementController> movementController;
};

} // namespace Tovak
