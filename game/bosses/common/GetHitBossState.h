#pragma once

#include "game/core/IState.h"

namespace Tovak {

class BossController;

// He staggers for a moment, and then can't be stopped for a while.
class GetHitBossState : public IState
{
public:
    explicit GetHitBossState(BossController& boss);
    void OnEnter() override;
    void OnUpdate() override;
    void OnExit() override;

private:
    BossController& boss;
    const float hitStopDuration; // seconds
    float timer = 0;
};

} // namespace Tovak
