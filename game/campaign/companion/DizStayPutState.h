#pragma once

#include "engine/math/Math.h"
#include "game/campaign/companion/DizState.h"

namespace Tovak {

// He stands about for a while, then goes for a stroll or to a bench.
class DizStayPutState : public DizState
{
public:
    DizStayPutState(StateMachine<DizStateType>& stateMachine, float goToBenchChance,
                    Engine::Vec2 stayPutDurationRange)
        : DizState(stateMachine), goToBenchChance(goToBenchChance), stayPutDurationRange(stayPutDurationRange)
    {
    }

    void OnEnter() override;
    void OnUpdate() override;

private:
    const float goToBenchChance; // percent
    const Engine::Vec2 stayPutDurationRange;
    float timer = 0, stayPutDuration = 0;
};

} // namespace Tovak
