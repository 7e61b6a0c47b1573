/*
 * Turns what a match asks for into calls on the screen stack, the HUD, the popups, the camera and
 * the music. Services are looked up anew when they are needed, so no screen is held here between
 * calls. The fight and the result are filled in first and then brought onto the stack, and
 * callbacks ride on the stack's transition. The hero and his dog are hidden on the way into the
 * arena and come back through a step added to a later load sequence.
 */
#include "game/multiplayer/session/MatchScreens.h"

#include "engine/scene/World.h"
#include "game/campaign/MapInfo.h"
#include "game/campaign/companion/DizController.h"
#include "game/core/IEventAggregator.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/SequenceLoader.h"
#include "game/core/ServiceProvider.h"
#include "game/core/audio/IAudioService.h"
#include "game/core/camera/ICameraService.h"
#include "game/core/localization/GlobalLocalizedStrings.h"
#include "game/core/localization/ILocalizationService.h"
#include "game/multiplayer/search/BanData.h"
#include "game/ui/framework/navigator/ScreensActivityTracker.h"
#include "game/ui/framework/popups/IErrorPopUpUIService.h"
#include "game/ui/screens/hud/IInGameUIService.h"
#include "game/ui/screens/matchmaking/IMultiplayerInRoomUIService.h"
#include "game/ui/screens/matchmaking/IMultiplayerSearchingUIService.h"
#include "game/ui/screens/popups/IBanPanelUIService.h"
#include "game/ui/screens/result/IResultUIservice.h"
#include "game/ui/screens/start/ILoadingUIService.h"

namespace Tovak {

namespace {

constexpr float MusicFade = 0.5f; // seconds
constexpr int HubReturns = 20;    // once the loading screen hides it, before the map

IInGameUIService& Hud()
{
    return Service<IInGameUIService>();
}

ScreensActivityTracker& Stack()
{
    return *ScreensActivityTracker::Instance();
}

// Wraps a plain step as a routine for the load sequence. The step is taken by value, so the
// routine owns it and needs nothing from its caller's stack; the routine itself never waits.
Engine::Routine Now(std::function<void()> step)
{
    step();
    co_return;
}

} // namespace

MatchScreens::MatchScreens()
{
    // From here on Handler hears of load sequences in general, not only of those after a match.
    Service<IEventAggregator>().Subscribe<OnStartLoadSequenceEventArgs>(this);
}

// The search and the room

Engine::Ref<IUIScreenController> MatchScreens::Current() const
{
    return Stack().Current();
}

void MatchScreens::ReturnTo(IUIScreenController& screen)
{
    Stack().MoveBackTillScreen({.targetScreen = screen, .playCircleIn = true, .playCircleOut = true});
}

void MatchScreens::ShowSearching()
{
    Stack().MoveForward({.targetScreen = Service<IMultiplayerSearchingUIService>().GetController(),
                         .playPrevFeedbacksOut = true,
                         .playCircleIn = true,
                         .playCircleOut = true,
                         .playNewFeedbacksIn = true});
}

void MatchScreens::ShowRoom()
{
    Stack().MoveForward({.targetScreen = Service<IMultiplayerInRoomUIService>().GetController(),
                         .playCircleIn = true,
                         .playCircleOut = true});
}

void MatchScreens::TellFailure(Failure failure)
{
    // The chain ends in a plain else, so IN_ROOM and whatever is later added to Failure get the
    // text about the room. JOINING, for one, falls past SEARCHING and gets
    // EnterMPGenericErrorText.
    const auto texts = Service<ILocalizationService>().GetLocalizationGlobalString();
    const Engine::LocalizedText& text = failure == Failure::SEARCHING ? texts->EnterMPSearchingErrorText
                                        : failure == Failure::JOINING ? texts->EnterMPGenericErrorText
                                        : failure == Failure::TOO_FEW ? texts->EnterMPTooFewPlayersText
                                                                      : texts->EnterMPInRoomExitError;
    Service<IErrorPopUpUIService>().ShowSingleButton(text, ButtonMessageType::OK, {}, true);
}

void MatchScreens::TellBan(const BanData& ban, const Engine::Ref<IUIScreenController>& before)
{
    // An empty `before` gives a null pointer here, and so no panel, just as any screen other than
    // the result does.
    if (dynamic_cast<IResultUIservice*>(before.Get()))
        Service<IBanPanelUIService>().Init(ban, {}, {});
}

void MatchScreens::OnCancel(std::function<void()> cancel)
{
    // The player may leave from either screen, so both get the same callback.
    Service<IMultiplayerSearchingUIService>().Setup(cancel);
    Service<IMultiplayerInRoomUIService>().Setup(cancel);
}

// On the way into the arena

void MatchScreens::CoverThen(Done covered)
{
    // The stack goes back to the loading screen, and `covered` hangs on the end of that
    // transition; ShowFight instead hangs its callback on OnNewStarted.
    Stack().MoveBackTillScreen({.targetScreen = Service<ILoadingUIService>().GetController(),
                                .playCircleIn = true,
                                .playNewFeedbacksIn = true,
                                .OnTransitionFinished = std::move(covered)});
}

void MatchScreens::SwitchToMainCamera()
{
    Service<ICameraService>().SwitchToMainCamera();
}

void MatchScreens::ShowHub(bool show)
{
    if (auto* hero = Service<IMasterManagerService>().Dazu())
        hero->SetActive(show);
    // By the time the hub returns, HideHub has made this object inactive, so the search must reach
    // inactive objects too.
    if (const auto* companion = Engine::World::Get().Find<DizController>(true))
        companion->Object().SetActive(show);
}

void MatchScreens::Handler(const void*, const OnStartLoadSequenceEventArgs& e)
{
    // Nothing is shown yet: the step is only added under HubReturns, and the sequence decides when
    // it runs. The lambda captures nothing, so it doesn't depend on this object.
    e.SequenceLoader.AddEnumerator([] { return Now([] { ShowHub(true); }); }, HubReturns);
}

void MatchScreens::PlayMusic(MapInfo& map)
{
    Service<IAudioService>().FadeMusicOutIn(MusicFade, map.GetMapAudio(), map.volume);
}

// The fight

void MatchScreens::ShowFight(Done started)
{
    Hud().InitInGameUI(GameMode::MULTIPLAYER, false, false);
    // The countdown is emptied before the HUD comes forward, so that no number of an earlier match
    // is seen on it.
    EnableCountdown(true);
    Stack().MoveForward({.targetScreen = Hud().GetController(),
                         .playPrevFeedbacksOut = true,
                         .playCircleOut = true,
                         .playNewFeedbacksIn = true,
                         .OnNewStarted = std::move(started)});
}

bool MatchScreens::IsFightShown() const
{
    // Asks for the top of the stack, so any other screen above the HUD makes this false. HideFight
    // doesn't move the stack itself.
    return Stack().Current() == &Hud().GetController();
}

void MatchScreens::HideFight()
{
    Hud().Enable(false);
}

void MatchScreens::EnableCountdown(bool show)
{
    Hud().EnableCountdownTxt(show, true, false);
}

void MatchScreens::UpdateCountdown(int seconds)
{
    Hud().UpdateCountdownTxt(seconds, true);
}

void MatchScreens::EnableTimer(bool show)
{
    Hud().EnableTimerUI(show);
}

void MatchScreens::UpdateTimer(float seconds, bool playFeedbacks)
{
    Hud().UpdateTimer(seconds, playFeedbacks);
}

void MatchScreens::ShowPoints(bool show)
{
    Hud().ShowMPPoints(show);
}

void MatchScreens::UpdatePoints(uint16_t points, bool isOurTeam)
{
    Hud().UpdateMPCounters(points, isOurTeam);
}

void MatchScreens::ShowMessage(const std::string& message)
{
    Hud().ShowMessage(message);
}

// The end

void MatchScreens::UncoverAtOnce()
{
    Stack().DisableCircle();
}

void MatchScreens::ShowResult(int place, int rankBonus, const Rewards& rewards)
{
    auto& screen = Service<IResultUIservice>();
    // Filled in before the move, because the screen's opening feedbacks start with it.
    screen.InitMultiResult(place, rankBonus, rewards);
    Stack().MoveForward({.targetScreen = screen.Controller(), .playNewFeedbacksIn = true});
}

} // namespace Tovak
