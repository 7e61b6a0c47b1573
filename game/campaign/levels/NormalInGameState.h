#pragma once

#include "game/campaign/levels/FightInGameState.h"
#include "game/core/events/MapEvents.h"

namespace Tovak {

// Enemies come until as many have fallen as the level asks for.
class NormalInGameState : public FightInGameState, public ISubscriber<OnSubMapWinConditionReached>
{
public:
    explicit NormalInGameState(InGameStateMachine& stateMachine) : FightInGameState(stateMachine, false) {}
    void OnEnter() override;
    void OnExit() override;

    using FightInGameState::Handler;
    void Handler(const void* sender, const OnSubMapWinConditionReached& e) override;

private:
    void OnLoadingTransitionFinished();
    Engine::Routine Countdown();
    void Leave();
    void OnPlayGoesOn() override;
    bool IsPausable() const override { return transitionFinished; }

    bool transitionFinished = false; // only ever in a level's first sub-map
    bool isWonWhileDown = false;
};

} // namespace Tovak
