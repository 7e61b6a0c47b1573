/*
 * Signs in to the platform's game services, fetches an access code for the backend and runs the
 * platform's review form. Authenticate leads to OnAuthenticated whether or not the player was
 * signed in already; a failure is answered there, while a success waits a second in a routine and
 * then asks for the code. The caller's OnResult is handed along this path until one step answers
 * it. Routines and platform callbacks are tied to routines_, which the destructor disposes of.
 */
#include "game/online/account/PlatformGameServicesManager.h"

#include "engine/content/EnumNames.h"
#include "engine/log/Log.h"
#include "game/core/CoroutinesHandler.h"
#include "game/core/utils/StringUtils.h"
#include "game/online/BackendConnection.h"
#include "game/online/account/OnlineErrorCode.h"
#include "game/platform/Services.h"

using namespace Engine;

namespace Tovak {

PlatformGameServicesManager::PlatformGameServicesManager(bool debug)
    : routines_(CoroutinesHandler::Create("Platform Games"))
{
    auto& platform = *Platform::Services::Get().gameServices;
    platform.SetDebugLogging(debug);
    platform.Activate();
}

PlatformGameServicesManager::~PlatformGameServicesManager()
{
    if (routines_)
        routines_->Dispose();
}

void PlatformGameServicesManager::Authenticate(Answer OnResult)
{
    auto& platform = *Platform::Services::Get().gameServices;
    const bool isAuthenticated = platform.IsAuthenticated();
    Log::Info(std::string("AUTH PLATFORM is logged in -> ") + StringUtils::Written(isAuthenticated));
    // No sign-in has run in this case, so there is no status to pass on.
    if (isAuthenticated)
        return OnAuthenticated(true, "", std::move(OnResult));
    const auto answer = [this, OnResult](Platform::SignInStatus status) {
        OnAuthenticated(status == Platform::SignInStatus::Success, std::string(NameOf(status)), OnResult);
    };
    // The answer captures this, so it is bound to routines_ and not handed over bare.
    platform.SignIn(WhileAlive(*routines_, answer));
}

void PlatformGameServicesManager::OnAuthenticated(bool isSuccess, const std::string& status, Answer OnResult)
{
    Log::Info(std::string("PLATFORM GAMES AUTH On auth handler -> isSuccess: ") +
              StringUtils::Written(isSuccess) + " status-> " + status);
    if (isSuccess) {
        Log::Info("AUTH PLATFORM GAMES ~ AUTH SUCCESS " + status);
        routines_->StartRoutine(RequestAccessLater(this, std::move(OnResult)));
    } else {
        Log::Info("AUTH PLATFORM GAMES ~ AUTH FAILED " + status);
        OnResult(MobileProviderAuthFailed, {status});
    }
}

// The coroutine keeps its own copy of OnResult, which a reference parameter would not give it
// across the wait. The plain manager pointer relies on the routine running on routines_, which
// ends with the manager.
Routine PlatformGameServicesManager::RequestAccessLater(PlatformGameServicesManager* manager, Answer OnResult)
{
    co_await RealSeconds(1);
    manager->RequestServerSideAccess(true, std::move(OnResult));
}

void PlatformGameServicesManager::RequestServerSideAccess(bool refreshToken, Answer OnResult)
{
    const auto answer = [OnResult](const std::string& authCode) {
        // An empty code is how a failed request shows itself. OnResult gets one text either way,
        // so it must check the code before it uses the text.
        const int code = authCode.empty() ? int(MobileProviderFetchItemsFailed) : int(Backend::Success);
        Log::Info("PLATFORM GAMES AUTH server side access success=> " + NameOfCode(code));
        OnResult(code, {authCode});
    };
    Platform::Services::Get().gameServices->RequestAuthCode(refreshToken, WhileAlive(*routines_, answer));
}

std::string PlatformGameServicesManager::GetUserName() const
{
    const auto& platform = *Platform::Services::Get().gameServices;
    // An empty name stands both for a player who is not signed in and for one whose name the
    // platform does not give.
    return platform.IsAuthenticated() ? platform.LocalUserName().value_or("") : "";
}

void PlatformGameServicesManager::TryReview()
{
    routines_->StartRoutine(Review());
}

Routine PlatformGameServicesManager::Review()
{
    struct Reply
    {
        std::optional<int> error;
        Platform::ReviewInfo info;
    };
    // The routine and the callbacks share the reply, so a callback that comes after the routine
    // has ended still writes to live memory.
    const auto reply = std::make_shared<Reply>();
    const std::function<bool()> hasAnswer = [reply] { return reply->error.has_value(); };

    Log::Info("Init Review");
    Platform::Services::Get().reviews->RequestFlow([reply](int error, const Platform::ReviewInfo& info) {
        *reply = {error, info};
    });
    co_await Until(hasAnswer);
    if (*reply->error != 0) {
        Log::Error("Failed to init review " + std::to_string(*reply->error));
        co_return;
    }

    Log::Info("Init launch review");
    // The first step left 0 here. Without the reset the second wait would end at once and report
    // success before the form had finished. It has to come before LaunchFlow, or it could wipe out
    // an immediate answer.
    reply->error.reset();
    Platform::Services::Get().reviews->LaunchFlow(reply->info, [reply](int error) { reply->error = error; });
    co_await Until(hasAnswer);
    if (*reply->error != 0)
        Log::Error("Failed to launch review " + std::to_string(*reply->error));
    else
        Log::Info("Launch review finished");
}

} // namespace Tovak
