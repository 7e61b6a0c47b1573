/*
 * Carries the level from one sub-map to the next. Entering shows the mid-level screen, announces
 * the ride and switches on the next sub-map; then this phase waits for hero and companion to
 * report that they arrived, were sucked in and landed. Each pair of reports sends out the event
 * for the following step, and the last pair hands over to the next fight. Leaving switches off the
 * sub-map behind and clears the reports.
 */
#include "game/campaign/levels/TransitionInGameState.h"

#include "game/campaign/IMapsManagerService.h"
#include "game/campaign/levels/PauseMenu.h"
#include "game/campaign/markers/DockObstacle.h"
#include "game/core/CoroutinesHandler.h"
#include "game/core/IEventAggregator.h"
#include "game/ui/framework/navigator/ScreensActivityTracker.h"
#include "game/ui/screens/midlevel/IMidLevelUIScreenService.h"

namespace Tovak {

TransitionInGameState::TransitionInGameState(InGameStateMachine& stateMachine)
    : stateMachine(stateMachine), routinesHandler(CoroutinesHandler::Create("Cannon ride"))
{
}

void TransitionInGameState::Dispose()
{
    if (routinesHandler)
        routinesHandler->Dispose();
}

void TransitionInGameState::OnEnter()
{
    // Subscribed before the ride is announced, so that no report it sets off is missed.
    auto& events = Service<IEventAggregator>();
    events.Subscribe<OnDizOrDazuReachedFinishPointEventArgs>(this);
    events.Subscribe<OnDizOrDazuSuckedInEventArgs>(this);
    events.Subscribe<OnDizOrDazuLandedEventArgs>(this);
    events.Subscribe<OnApplicationPauseEventArgs>(this);
    auto& midLevel = Service<IMidLevelUIScreenService>();
    midLevel.Init();
    ScreensActivityTracker::Instance()->MoveForward(
        {.targetScreen = midLevel.GetController(), .playPrevFeedbacksOut = true});
    DockObstacle::EnableAll(false);
    events.Invoke(this, OnSubMapTransitionStarted());
    Service<IMapsManagerService>().SetActiveNextSubMap();
}

void TransitionInGameState::OnExit()
{
    auto& events = Service<IEventAggregator>();
    events.Unsubscribe<OnDizOrDazuReachedFinishPointEventArgs>(this);
    events.Unsubscribe<OnDizOrDazuSuckedInEventArgs>(this);
    events.Unsubscribe<OnDizOrDazuLandedEventArgs>(this);
    events.Unsubscribe<OnApplicationPauseEventArgs>(this);
    // HandOver changes the state as its last step, so stopping the routines here cuts nothing
    // short.
    routinesHandler->StopAllRoutines();
    Service<IMapsManagerService>().DisablePreviousSubMap();
    // Left at true, both flags would make Complete answer false for each report of the next ride,
    // and it would never get past its first step.
    reachedFinishPoint = suckedIn = landed = {};
    DockObstacle::EnableAll(false);
    events.Invoke(this, OnSubMapTransitionExit());
}

// The hero's report alone gives false, the companion's after it gives true, and a repeat by either
// gives false again. So each step is set off once, whoever comes first.
bool TransitionInGameState::Both::Complete(bool isDiz)
{
    const bool wereBoth = dazu && diz;
    (isDiz ? diz : dazu) = true;
    return dazu && diz && !wereBoth;
}

void TransitionInGameState::Handler(const void*, const OnDizOrDazuReachedFinishPointEventArgs& e)
{
    if (reachedFinishPoint.Complete(e.IsDiz))
        Service<IEventAggregator>().Invoke(this, OnDizAndDazuStartedMovingToCannonEventArgs());
}

void TransitionInGameState::Handler(const void*, const OnDizOrDazuSuckedInEventArgs& e)
{
    if (suckedIn.Complete(e.IsDiz))
        Service<IEventAggregator>().Invoke(this, OnDizAndDazuStartedFlyingEventArgs());
}

void TransitionInGameState::Handler(const void*, const OnDizOrDazuLandedEventArgs& e)
{
    if (landed.Complete(e.IsDiz))
        routinesHandler->StartRoutine(HandOver());
}

Engine::Routine TransitionInGameState::HandOver()
{
    // Waits a frame so that OnExit doesn't unsubscribe while the landing event is still being
    // delivered.
    co_await Engine::NextFrame();
    // The next sub-map was made active on entry, so the question is about the one they landed in.
    stateMachine.ChangeState(Service<IMapsManagerService>().IsBossMap() ? InGameState::IN_GAME_BOSS
                                                                        : InGameState::IN_GAME_NORMAL);
}

void TransitionInGameState::Handler(const void*, const OnApplicationPauseEventArgs& e)
{
    // Opens the menu when the player comes back to the game, but not when he comes back from an
    // ad.
    if (!e.IsPause && !e.IsAd)
        PauseMenu::Open();
}

} // namespace Tovak
