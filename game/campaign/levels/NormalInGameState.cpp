/*
 * Runs the fight of an ordinary sub-map from its screen to the way out. Entering asks for the
 * in-game screen, and the callback of that transition announces the sub-map and starts the
 * countdown, at whose end play begins. Reaching the win condition leads to the cannon ride, unless
 * the hero is down at that moment; then the win is kept until play goes on.
 */
#include "game/campaign/levels/NormalInGameState.h"

#include "game/campaign/IMapsManagerService.h"
#include "game/campaign/levels/PauseMenu.h"
#include "game/core/CoroutinesHandler.h"
#include "game/core/IEventAggregator.h"
#include "game/core/ServiceProvider.h"
#include "game/ui/framework/navigator/ScreensActivityTracker.h"
#include "game/ui/framework/popups/IErrorPopUpUIService.h"
#include "game/ui/screens/hud/IInGameUIService.h"

using namespace Engine;

namespace Tovak {

void NormalInGameState::OnEnter()
{
    // Cleared on each entry, so a win kept from an earlier sub-map can't end this one.
    transitionFinished = false;
    isWonWhileDown = false;
    FightInGameState::OnEnter();
    Service<IEventAggregator>().Subscribe<OnSubMapWinConditionReached>(this);
    auto& screens = *ScreensActivityTracker::Instance();
    TransitionData transition{.targetScreen = Service<IInGameUIService>().GetController(),
                              .playPrevFeedbacksOut = true,
                              .playNewFeedbacksIn = true,
                              .OnNewStarted = [this] { OnLoadingTransitionFinished(); }};
    // The first sub-map moves forward to the in-game screen. Later ones come from the ride, which
    // laid its own screen on top, so they move back to it instead.
    if (stateMachine.GetBlackboardValue<bool>(IS_START)) {
        transition.playCircleOut = true;
        // Pausing is allowed from here on. An error pop-up that is already showing by then opens
        // the pause menu at once.
        transition.OnTransitionFinished = [this] {
            transitionFinished = true;
            if (Service<IErrorPopUpUIService>().IsEnabled())
                PauseMenu::Open();
        };
        screens.MoveForward(transition);
    } else {
        transition.transitionType = TransitionType::MOVE_BACKWARD_TILL_EARLIEST;
        screens.MoveBackTillScreen(transition);
    }
    // Cleared after it was read, so the next phase to look takes the way back.
    stateMachine.SetBlackBoardValue(IS_START, false);
}

void NormalInGameState::OnExit()
{
    Service<IEventAggregator>().Unsubscribe<OnSubMapWinConditionReached>(this);
    FightInGameState::OnExit();
}

void NormalInGameState::OnLoadingTransitionFinished()
{
    if (!isActive) // left before its screen came
        return;
    Service<IEventAggregator>().Invoke(this, OnSubMapStart{false});
    routinesHandler->StartRoutine(Countdown());
}

// Sub-map 0 starts counting after a single frame; sub-map 1 and later wait two seconds more. Play
// starts when Count has run to its end.
Routine NormalInGameState::Countdown()
{
    Service<IInGameUIService>().EnableCountdownTxt(true, true, false);
    if (Service<IMapsManagerService>().CurrentSubMapIndex() > 0)
        co_await Seconds(2);
    co_await NextFrame();
    Service<IEventAggregator>().Invoke(this, OnMapCountDownStartEventArgs());
    co_await Count(false);
    StartPlay();
}

void NormalInGameState::Handler(const void*, const OnSubMapWinConditionReached&)
{
    if (waitingForRevival.IsHeld())
        isWonWhileDown = true; // it is his if he gets up again
    else if (!gameHasEnded)
        Leave();
}

// Redeems a win that came while the hero was waiting for revival.
void NormalInGameState::OnPlayGoesOn()
{
    if (isWonWhileDown)
        Leave();
}

void NormalInGameState::Leave()
{
    // Announced before the change of state, so listeners hear it while this phase is still the
    // current one.
    Service<IEventAggregator>().Invoke(this, OnMapTimeAboutToEndEventArgs());
    stateMachine.ChangeState(InGameState::IN_GAME_TRANSITION);
}

} // namespace Tovak
