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
    auto& events = ServiceProvider::GetService<IEventAggregator>();
    events.Subscribe<OnDizOrDazuReachedFinishPointEventArgs>(this);
    events.Subscribe<OnDizOrDazuSuckedInEventArgs>(this);
    events.Subscribe<OnDizOrDazuLandedEventArgs>(this);
    events.Subscribe<OnApplicationPauseEventArgs>(this);
    auto& midLevel = ServiceProvider::GetService<IMidLevelUIScreenService>();
    midLevel.Init();
    ScreensActivityTracker::Instance()->MoveForward(
        {.targetScreen = midLevel.GetController(), .playPrevFeedbacksOut = true});
    DockObstacle::EnableAll(false);
    events.Invoke(this, OnSubMapTransitionStarted());
    ServiceProvider::GetService<IMapsManagerService>().SetActiveNextSubMap();
}

void TransitionInGameState::OnExit()
{
    auto& events = ServiceProvider::GetService<IEventAggregator>();
    events.Unsubscribe<OnDizOrDazuReachedFinishPointEventArgs>(this);
    events.Unsubscribe<OnDizOrDazuSuckedInEventArgs>(this);
    events.Unsubscribe<OnDizOrDazuLandedEventArgs>(this);
    events.Unsubscribe<OnApplicationPauseEventArgs>(this);
    routinesHandler->StopAllRoutines();
    ServiceProvider::GetService<IMapsManagerService>().DisablePreviousSubMap();
    reachedFinishPoint = suckedIn = landed = {};
    DockObstacle::EnableAll(false);
    events.Invoke(this, OnSubMapTransitionExit());
}

bool TransitionInGameState::Both::Complete(bool isDiz)
{
    const bool wereBoth = dazu && diz;
    (isDiz ? diz : dazu) = true;
    return dazu && diz && !wereBoth;
}

void TransitionInGameState::Handler(const void*, const OnDizOrDazuReachedFinishPointEventArgs& e)
{
    if (reachedFinishPoint.Complete(e.IsDiz))
        ServiceProvider::GetService<IEventAggregator>().Invoke(this,
                                                               OnDizAndDazuStartedMovingToCannonEventArgs());
}

void TransitionInGameState::Handler(const void*, const OnDizOrDazuSuckedInEventArgs& e)
{
    if (suckedIn.Complete(e.IsDiz))
        ServiceProvider::GetService<IEventAggregator>().Invoke(this, OnDizAndDazuStartedFlyingEventArgs());
}

void TransitionInGameState::Handler(const void*, const OnDizOrDazuLandedEventArgs& e)
{
    if (landed.Complete(e.IsDiz))
        routinesHandler->StartRoutine(HandOver());
}

Engine::Routine TransitionInGameState::HandOver()
{
    co_await Engine::NextFrame();
    stateMachine.ChangeState(ServiceProvider::GetService<IMapsManagerService>().IsBossMap()
                                 ? InGameState::IN_GAME_BOSS
                                 : InGameState::IN_GAME_NORMAL);
}

void TransitionInGameState::Handler(const void*, const OnApplicationPauseEventArgs& e)
{
    if (!e.IsPause && !e.IsAd)
        PauseMenu::Open();
}

} // namespace Tovak
