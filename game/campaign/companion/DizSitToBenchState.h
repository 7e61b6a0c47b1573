#pragma once

#include "engine/math/Math.h"
#include "engine/scene/Ref.h"
#include "game/campaign/companion/DizState.h"

namespace Engine {
class Animator;
}

namespace Tovak {

// He watches the fight from a bench, and may get carried away.
class DizSitToBenchState : public Engine::Trackable, public DizState
{
public:
    DizSitToBenchState(Engine::Vec2 sitDurationRange, float chanceToGetExcited, float excitedTimeOffset,
                       Engine::Animator& animator, StateMachine<DizStateType>& stateMachine);
    void OnEnter() override;
    void OnUpdate() override;
    void OnExit() override;
    void Dispose() override;

private:
    void OnSatUp();

    const Engine::Vec2 sitDurationRange;
    const float chanceToGetExcited; // percent
    const float excitedTimeOffset;  // seconds before the end
    Engine::Ref<Engine::Animator> animator;
    float timerSit = 0, sitDuration = 0, excitedTimeMark = 0;
    bool getExcited = false;
    bool exit = false; // he gets up
};

} // namespace Tovak
