/*
 * Brings the player from the title screen into the game through a chain of callbacks and timed
 * routines: sign-in, remote configuration, clock, save, start. A failed sign-in falls back to the
 * device's own account, and if that fails too a pop-up offers retry or quit. Returning to the game
 * after a failure also retries. Replies that come late are told apart by the attempt number up to
 * the configuration, and by the presence of the routines' handler after that.
 */
#include "game/flow/MainMenuGameState.h"

#include "engine/log/Log.h"
#include "engine/scene/World.h"
#include "game/core/CoroutinesHandler.h"
#include "game/core/IEventAggregator.h"
#include "game/core/ServiceProvider.h"
#include "game/core/events/ApplicationEvents.h"
#include "game/core/time/ITimeService.h"
#include "game/core/utils/StringUtils.h"
#include "game/online/account/IAuthService.h"
#include "game/online/account/OnlineErrorCode.h"
#include "game/online/configuration/IRemoteConfigService.h"
#include "game/ui/framework/navigator/ScreensActivityTracker.h"
#include "game/ui/framework/popups/IErrorPopUpUIService.h"
#include "game/ui/screens/start/IMenuUIService.h"

using namespace Engine;

namespace Tovak {

namespace {

constexpr float FocusRetryDelay = 3; // seconds of game time

// What keeps the game from the data on this device, which no connection can mend.
std::optional<LocalizedText> FaultOfOwnData(int code)
{
    switch (code) {
    case Backend::DataDamaged:
        return LocalizedText("online/error damaged");
    case Backend::DataClosed:
        return LocalizedText("online/error closed");
    case Backend::DataOfOtherVersion:
        return LocalizedText("online/error newer");
    case Backend::DiskFull:
        return LocalizedText("online/error full");
    // Empty means the fault is not of this kind. OnAuthFinished then reports the first sign-in's
    // code, and AuthFailed shows the general message.
    default:
        return {};
    }
}

void Quit()
{
    World::Get().Quit();
}

} // namespace

MainMenuGameState::MainMenuGameState(LocalizedText failedToLoad, LocalizedText failedToLogin, Delays delays,
                                     GameStateMachine& stateMachine, std::function<void()> StartGame)
    : failedToLoadMessageLocalized(std::move(failedToLoad)),
      failedToLoginMessageLocalized(std::move(failedToLogin)), delays(delays), stateMachine(stateMachine),
      StartGame(std::move(StartGame))
{
}

void MainMenuGameState::OnEnter()
{
    auto& menu = Service<IMenuUIService>();
    ScreensActivityTracker::Instance()->SetActiveScreen(menu.GetController());
    routinesHandler = CoroutinesHandler::Create("Main Menu");
    menu.EnableLoadingDataScreen(true, stateMachine.GetBlackboardValue<bool>(REQUIRED_CONSENT));
    UpdateBar(0, 0);
    authFailed = false;
    Service<IEventAggregator>().Invoke(this, OnMainMenuReady());
    StartAuth();
}

void MainMenuGameState::OnExit()
{
    // Makes replies still on their way stale. Their callbacks compare numbers before they touch
    // the handler, which is gone after this method.
    ++attempt;
    if (routinesHandler)
        routinesHandler->Dispose();
    routinesHandler = nullptr;
}

// One attempt at a time: what an earlier one still waits for or answers no longer counts.
void MainMenuGameState::StartAuth()
{
    authFailedRoutine.Stop();
    authRetryRoutine.Stop();
    // If attempt 1 is still waiting when a retry begins, the retry is number 2, and the answer
    // carrying 1 is dropped in OnAuthFinished.
    const int number = ++attempt;
    Service<IAuthService>().TryAutoAuth([this, number](int code) { OnAuthFinished(code, number); });
}

void MainMenuGameState::OnAuthFinished(int code, int number)
{
    if (number != attempt)
        return;
    Log::Info("ON auth finished! " + NameOfCode(code));
    if (code == 0)
        return OnSignedIn();
    // The second try belongs to the same attempt. Success comes back through OnAuthFinished with
    // code 0; a failure is shown with the device's code if its own data are at fault, otherwise
    // with the code of the first sign-in.
    const auto onDeviceResult = [this, code, number](int deviceCode, bool) {
        if (number != attempt)
            return;
        if (deviceCode == 0)
            OnAuthFinished(deviceCode, number);
        else
            authFailedRoutine =
                routinesHandler->StartRoutine(AuthFailed(FaultOfOwnData(deviceCode) ? deviceCode : code));
    };
    Service<IAuthService>().SignInWithDeviceIDLogin(onDeviceResult, true, code);
}

void MainMenuGameState::OnSignedIn()
{
    authFailed = false;
    UpdateBar(0.2f, 2);
    const int number = attempt;
    Service<IRemoteConfigService>().FetchRemoteConfig(
        [this, number](int code, const RemoteGameConfig& config) {
            if (number == attempt)
                OnRemoteConfig(code, config);
        });
}

void MainMenuGameState::OnRemoteConfig(int code, const RemoteGameConfig& config)
{
    UpdateBar(0.4f, 2);
    // An outdated version stops here: the pop-up is shown and no save is loaded. A failed fetch
    // does not hold the player up and goes on to the save.
    if (code == 0 && !config.isLatest)
        Service<IRemoteConfigService>().ShowUpdatePopUp();
    else
        routinesHandler->StartRoutine(LoadSave());
}

Routine MainMenuGameState::AuthFailed(int code)
{
    // Raised before the wait, so that a return to the game can start the retry even before the
    // pop-up is there.
    authFailed = true;
    UpdateBar(0.2f, 1);
    co_await RealSeconds(delays.authFail);
    Service<IErrorPopUpUIService>().ShowDoubleButton(
        FaultOfOwnData(code).value_or(failedToLoginMessageLocalized), ButtonMessageType::RETRY,
        [this] { RetryAuth(); }, ButtonMessageType::QUIT, Quit, true, std::to_string(code));
}

void MainMenuGameState::RetryAuth()
{
    // A button or a focus change can come when the state has been left; without the handler there
    // is nothing to retry with.
    if (!routinesHandler)
        return;
    authFailed = false;
    Log::Info("Retry auth");
    StartAuth();
    UpdateBar(0, 0);
}

void MainMenuGameState::OnApplicationFocus(bool isFocus)
{
    if (!routinesHandler)
        return;
    Log::Info(std::string("On application focus isFocus-> ") + StringUtils::Written(isFocus) +
              " auth failed-> " + StringUtils::Written(authFailed));
    // Losing focus does nothing, and gaining it matters after a failed sign-in alone.
    if (!isFocus || !authFailed)
        return;
    // Several returns in quick succession start the delay over instead of queuing several retries.
    authRetryRoutine.Stop();
    authFailedRoutine.Stop(); // its pop-up must not come over the retry
    Service<IErrorPopUpUIService>().Enable(false);
    authRetryRoutine = routinesHandler->StartRoutine(RetryAuthAfterFocus());
}

Routine MainMenuGameState::RetryAuthAfterFocus()
{
    Log::Info("Main menu waiting for auth retry with delay");
    co_await Seconds(FocusRetryDelay);
    Log::Info("Main menu waiting for auth retry attempting now");
    authRetryRoutine = {}; // this routine: the retry stops only others
    RetryAuth();
}

Routine MainMenuGameState::LoadSave()
{
    co_await RealSeconds(delays.auth);
    UpdateBar(0.4f, 3);
    // The save is not asked for until the time service is ready, however long that takes.
    const auto isClockSet = [] { return Service<ITimeService>().IsInited(); };
    if (!isClockSet())
        co_await Until(isClockSet);
    Service<ISaveService>().Load([this](LoadOperationResult result) { OnLoadFinished(result); });
}

void MainMenuGameState::OnLoadFinished(LoadOperationResult result)
{
    // A load carries no attempt number, so the missing handler is the sign that its result came
    // after the state was left.
    if (routinesHandler)
        routinesHandler->StartRoutine(HandleLoad(result));
}

Routine MainMenuGameState::HandleLoad(LoadOperationResult result)
{
    const std::string name(NameOf(result));
    Log::Info("LOAD FINISHED! with result -> " + name);
    // Lands somewhere between the 0.4 shown before the load and the 1 that follows, so the bar
    // does not run backwards.
    UpdateBar(World::Get().GetRandom().Float(0.6f, 0.9f), 3);
    co_await RealSeconds(delays.loadSave);
    Log::Info("LOAD COMPLETED with result status => " + name);
    UpdateBar(1, result == LoadOperationResult::NOT_EXISTING ? 6 : 5);
    // A save that does not exist is no failure: a new player moves on like one whose save was
    // read.
    if (result != LoadOperationResult::FAIL) {
        routinesHandler->StartRoutine(MoveOn());
        co_return;
    }
    // Repeats the load alone, since the sign-in still stands; the result comes back through
    // OnLoadFinished and can fail and ask again.
    const auto retry = [this] {
        Service<ISaveService>().Load([this](LoadOperationResult again) { OnLoadFinished(again); });
        UpdateBar(0.4f, 3);
    };
    Service<IErrorPopUpUIService>().ShowDoubleButton(failedToLoadMessageLocalized, ButtonMessageType::RETRY,
                                                     retry, ButtonMessageType::QUIT, Quit, true);
}

Routine MainMenuGameState::MoveOn()
{
    // Lets four frames pass before the timed wait, and the game starts after both.
    for (int frame = 0; frame < 4; ++frame)
        co_await NextFrame();
    co_await RealSeconds(delays.hub);
    UpdateBar(1, 6);
    StartGame();
}

void MainMenuGameState::UpdateBar(float value, int textIndex)
{
    Service<IMenuUIService>().UpdateLoadingBar(value, textIndex);
}

} // namespace Tovak
