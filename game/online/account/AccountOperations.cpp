#include "backend/Client.h"
#include "engine/log/Log.h"
#include "engine/text/Numbers.h"
#include "game/core/ServiceProvider.h"
#include "game/online/BackendConnection.h"
#include "game/online/account/AuthenticationValues.h"
#include "game/online/account/BackendAuthService.h"
#include "game/online/account/IMobileServicesProvider.h"
#include "game/online/account/OnlineErrorCode.h"
#include "game/platform/Services.h"
#include "game/ui/screens/popups/IUserNameSetterUIService.h"

// What a signed-in account can do: its display name, its tokens, its end, and accounts with an e-mail
// address.

using namespace Engine;

namespace Tovak {

void BackendAuthService::StartNameUpkeep(double delay, std::optional<Backend::AccountInfo> info)
{
    updateUserNameRoutine.Stop();
    const RoutineHandle started = StartRoutine(UpdateUserNameWithDelay(delay, std::move(info)));
    if (started.IsRunning()) // otherwise it has ended, and its successor may be waiting already
        updateUserNameRoutine = started;
}

Routine BackendAuthService::UpdateUserNameWithDelay(double delay, std::optional<Backend::AccountInfo> info)
{
    Log::Info("Backend Auth Update Display Name with delay " + FormatNumber(static_cast<float>(delay)));
    if (delay > 0)
        co_await RealSeconds(delay);
    GetDisplayName([this](const std::string& name, int code) { OnDisplayName(name, code); }, info);
}

void BackendAuthService::GetDisplayName(std::function<void(const std::string& name, int code)> OnResult,
                                        const std::optional<Backend::AccountInfo>& info)
{
    const auto answer = [this, OnResult](int code, const Backend::AccountInfo& account) {
        userName = code == Backend::Success ? account.displayName : "";
        if (code == Backend::Success)
            displayNameUpdated_();
        OnResult(userName, code);
    };
    if (info)
        answer(Backend::Success, *info);
    else
        GetUserInfo(answer);
}

void BackendAuthService::OnDisplayName(const std::string& name, int code)
{
    Log::Info("Backend Auth get displayname " + name + " error " + NameOfCode(code));
    if (code != Backend::Success) {
        Log::Error("Backend Auth fetch player info failed " + NameOfCode(code) + " re initiating name fetch");
        return StartNameUpkeep(2);
    }
    if (name.find_first_not_of(" \t\r\n") != name.npos) {
        Log::Info("Backend auth success fetch display name " + name);
        return;
    }
    Log::Info("Backend Auth get displayname name is empty! ");
    const auto platformName = Platform::Services::Get().gameServices->LocalUserName();
    if (!platformName) {
        StartNameUpkeep(5);
        Log::Error("Trying to update user name but Social local user is NULL");
        return;
    }
    Log::Info("Backend Auth attempting to update name with mobile provider username -> " + *platformName);
    UpdateDisplayName(*platformName,
                      [this, name = *platformName](int result) { OnPlatformNameOffered(name, result); });
}

void BackendAuthService::OnPlatformNameOffered(const std::string& name, int code)
{
    if (code == Backend::Success) {
        Log::Info("Backend Auth Success update Name " + name);
        return;
    }
    Log::Error("Backend Auth failed to update display name " + NameOfCode(code));
    // Offering a refused name again would not help.
    if (code == Backend::ProfaneDisplayName || code == Backend::NameNotAvailable ||
        code == Backend::InvalidRequest) {
        Log::Info("Backend Auth requesting set display name!");
        Service<IUserNameSetterUIService>().Enable(true);
    } else {
        Log::Error("Backend Ayth failed to update display name re intiating sequence");
        StartNameUpkeep(1);
    }
}

void BackendAuthService::UpdateDisplayName(const std::string& displayName, CodeAnswer OnResult)
{
    const auto answer = [this, OnResult](const Backend::Result& result, const Backend::DisplayName& reply) {
        if (result.Succeeded()) {
            userName = reply.displayName;
            displayNameUpdated_();
        }
        OnResult(result.code);
    };
    BackendConnection::Client().Send(Backend::SetDisplayNameRequest{displayName}, WhileAlive(*this, answer));
}

void BackendAuthService::GetServerSideIdToken(
    std::function<void(int code, const std::vector<std::string>& texts)> OnResult)
{
    mobileServiceProvider->RequestServerSideAccess(true, std::move(OnResult));
}

void BackendAuthService::GetRealtimeAuthToken(
    std::function<void(const std::optional<AuthenticationValues>& values, int code)> OnResult)
{
    const auto answer = [this, OnResult](const Backend::Result& result,
                                         const Backend::NetworkingToken& reply) {
        if (!result.Succeeded()) {
            Log::Error("Failed to authenticate Realtime with backend!");
            Log::Error(NameOfCode(result.code) + " " + result.message);
            Log::Error("~~~~~~~~~~~~ ERROR END ~~~~~~~~~~~~~~~~");
            return OnResult(std::nullopt, result.code);
        }
        if (!BackendConnection::Client().IsSignedIn()) {
            Log::Error("Backend is not logged. Can't login to Realtime!");
            return OnResult(std::nullopt, Backend::NotAuthenticated);
        }
        OnResult(AuthenticationValues{UserID, reply.token}, Backend::Success);
    };
    BackendConnection::Client().Send(Backend::GetNetworkingTokenRequest{RealtimeApplicationId},
                                     WhileAlive(*this, answer));
}

void BackendAuthService::DeleteAccount(std::function<void(bool)> OnCompleted)
{
    const auto answer = [this, OnCompleted](const Backend::Result& result,
                                            const Backend::FunctionResult& reply) {
        if (result.code == Backend::NotAuthenticated && isDeletionUnanswered) {
            Log::Info("Delete account was done already");
            if (OnCompleted)
                OnCompleted(true);
            return;
        }
        isDeletionUnanswered = result.code == Backend::ServiceUnavailable;
        if (!result.Succeeded())
            Log::Error("Delete account Something went wrong: " + NameOfCode(result.code) + " " +
                       result.message);
        const auto code = result.Succeeded() ? Backend::ReadErrorCode(reply.text) : std::nullopt;
        if (code)
            Log::Info("Delete account return error code " + NameOfCode(*code));
        if (OnCompleted)
            OnCompleted(code == Backend::Success);
    };
    BackendConnection::Client().Send(Backend::RunFunctionRequest{"DELETE_MASTER_PLAYER_ACCOUNT"},
                                     WhileAlive(*this, answer));
}

void BackendAuthService::LogOut()
{
    BackendConnection::Client().SignOut();
    SessionTicket.clear();
    SetState(AuthState::SIGNED_OUT);
}

void BackendAuthService::SignInWithEmailAndPassword(const std::string& email, const std::string& password,
                                                    SignInAnswer OnResult)
{
    SaveSelectedProviderType(AuthProviderType::EMAIL_PASSWORD);
    const auto answer = [this, OnResult](const Backend::Result& result, const Backend::SignedIn& reply) {
        if (!result.Succeeded())
            return OnLoginError(result, OnResult);
        LinkDeviceIdToEmailAccount();
        OnLoginResult(reply, OnResult);
    };
    BackendConnection::Client().Send(Backend::SignInWithEmailRequest{email, password, false},
                                     WhileAlive(*this, answer));
}

void BackendAuthService::CreateNewAccountWithEmailAndPassword(const std::string& email,
                                                              const std::string& password,
                                                              const std::string& newName,
                                                              SignInAnswer OnResult)
{
    Log::Info("BACKEND Create new account email");
    SaveSelectedProviderType(AuthProviderType::EMAIL_PASSWORD);
    const auto answer = [this, OnResult, newName](const Backend::Result& result,
                                                  const Backend::SignedIn& reply) {
        if (!result.Succeeded())
            return OnResult(result.code, false);
        KeepSession(reply);
        userName = newName;
        LinkDeviceIdToEmailAccount();
        OnResult(Backend::Success, true);
    };
    BackendConnection::Client().Send(Backend::RegisterUserRequest{email, password, newName, newName},
                                     WhileAlive(*this, answer));
}

void BackendAuthService::LinkDeviceIdToEmailAccount()
{
    LinkDeviceId("BACKEND linked android device ID!", "Failed to link android device id! ");
}

} // namespace Tovak
