/*
 * Moves a player from a device account to his platform account while the game runs, and decides
 * whether the two belong together. The current authState picks the route. A linked device account
 * is read first and then compared with the account reached through the platform, while a solo one
 * goes straight to the platform and is linked when no account is found there. Both routes set
 * SIGNED_OUT before they wait for answers, so a way back to device play has to restore the state
 * itself. Callers must read code and state together, since Success can come with SIGNED_OUT.
 */
#include "engine/content/EnumNames.h"
#include "engine/log/Log.h"
#include "game/core/utils/StringUtils.h"
#include "game/online/account/BackendAuthService.h"
#include "game/online/account/OnlineErrorCode.h"

// The player asks for his platform account while he plays with an account of the device.

using namespace Engine;

namespace Tovak {

namespace {

// Whether both were read from the same account.
bool AreSame(const Backend::AccountInfo& device, const Backend::AccountInfo& platform)
{
    // Two empty ids would compare equal, so an empty one counts as no match. With "d1" as the
    // device id on both sides but no platform id on either, the result is false.
    return !device.platformPlayerId.empty() && device.platformPlayerId == platform.platformPlayerId &&
           !device.deviceId.empty() && device.deviceId == platform.deviceId;
}

// The state's name is joined directly to the outcome, so the text passed in has to end with its
// own space.
void LogOutcome(const std::string& outcome, AuthState state, int code)
{
    Log::Info("Backend auth ~ " + outcome + std::string(NameOf(state)) + " " + NameOfCode(code));
}

} // namespace

void BackendAuthService::SetIsManuallyLoggingIn(bool state)
{
    Log::Info(std::string("Backend auth ~ setting is manual logging ") + StringUtils::Written(state));
    isManualLogInInProcess = state;
}

void BackendAuthService::TrySignInWithMobileProviderAndCheckLinked(StateAnswer OnResult)
{
    Log::Info("Backend auth ~ Try sign in with mobile provider and check if device account match! " +
              std::string(NameOf(authState)));
    // Two states are answered at once and left as they are. Full access gets a code other than
    // Success, which lets the caller tell it from a sign-in that has just worked.
    switch (authState) {
    case AuthState::SIGNED_OUT:
        Log::Info("Backend auth ~ Current Signed out, exiting");
        return OnResult(Backend::Success, AuthState::SIGNED_OUT);
    case AuthState::SIGNED_IN_FULL:
        Log::Info("Backend auth ~ Already logged in with Full access");
        return OnResult(Backend::SubscriptionAlreadyTaken, AuthState::SIGNED_IN_FULL);
    case AuthState::SIGNED_IN_DEVICE:
        return SignInFromLinkedDevice(std::move(OnResult));
    case AuthState::SIGNED_IN_DEVICE_SOLO:
        return SignInFromSoloDevice(std::move(OnResult));
    }
}

void BackendAuthService::SignInFromLinkedDevice(StateAnswer OnResult)
{
    SetState(AuthState::SIGNED_OUT);
    GetUserInfo([this, OnResult](int infoCode, const Backend::AccountInfo& deviceInfo) {
        // Without the device account's data there is nothing to compare, so the platform is not
        // asked at all. Play goes on as before, which is why the answer is Success and not
        // infoCode.
        if (infoCode != Backend::Success) {
            SetState(AuthState::SIGNED_IN_DEVICE);
            LogOutcome("Failed to fetch account info from device id! continue with restictions ", authState,
                       infoCode);
            return OnResult(Backend::Success, authState);
        }
        // The capture copies deviceInfo, because the reference may be gone by the time the sign-in
        // answers.
        const auto onMobileSignIn = [this, OnResult, deviceInfo](int code, bool) {
            if (code == Backend::Success)
                return CompareWithMobileAccount(deviceInfo, OnResult);
            SetState(AuthState::SIGNED_IN_DEVICE);
            LogOutcome("Failed to login with mobile account continue on device id restricted state! ",
                       authState, code);
            OnResult(code, authState);
        };
        SignInWithMobileProvider(onMobileSignIn, true);
    });
}

void BackendAuthService::CompareWithMobileAccount(const Backend::AccountInfo& deviceInfo,
                                                  StateAnswer OnResult)
{
    // This asks the same question as before the sign-in, but now it is answered for the platform's
    // account, so it must not run earlier. A mismatch still passes on Success, and SIGNED_OUT is
    // what tells the caller about it.
    GetUserInfo([this, OnResult, deviceInfo](int code, const Backend::AccountInfo& mobileInfo) {
        if (code != Backend::Success) {
            SetState(AuthState::SIGNED_OUT);
            LogOutcome("Failed to fetch user info from mobile account exiting! ", authState, code);
        } else if (AreSame(deviceInfo, mobileInfo)) {
            authState = AuthState::SIGNED_IN_FULL; // the sign-in has told it already
            LogOutcome("Success logging in with matching mobile account! ", authState, code);
        } else {
            SetState(AuthState::SIGNED_OUT);
            LogOutcome("Success logging in with matching mobile account! with account miss match! ",
                       authState, code);
        }
        OnResult(code, authState);
    });
}

void BackendAuthService::SignInFromSoloDevice(StateAnswer OnResult)
{
    SetState(AuthState::SIGNED_OUT);
    // The id is copied before the sign-in starts, as the sign-in may replace UserID. If it was "A"
    // and is still "A" afterwards, the accounts are already linked; if it has become "B", the
    // player is signed out.
    const auto onMobileSignIn = [this, OnResult, before = UserID](int code, bool) {
        if (code == Backend::Success && UserID == before) { // linked by an attempt whose answer was lost
            authState = AuthState::SIGNED_IN_FULL;          // the sign-in has told it already
            LogOutcome("Success logging in with matching mobile account! ", authState, code);
            return OnResult(code, authState);
        }
        if (code == Backend::Success) { // it has progress of its own, so this game can't go on with it
            SetState(AuthState::SIGNED_OUT);
            LogOutcome("Success login with mobile account mobile already exists exiting ", authState, code);
            return OnResult(code, authState);
        }
        LogOutcome("Failed to login with mobile account proceeding with restricted SOLO access error ",
                   authState, code);
        // Both successful cases have returned above. No account behind the platform sign-in means
        // that it can be linked to this device's account, and the linking takes over OnResult, so
        // nothing is answered here.
        if (code == Backend::AccountNotFound)
            return TryLinkMobileAccountToDeviceId(OnResult);
        SetState(AuthState::SIGNED_IN_DEVICE_SOLO);
        OnResult(code, authState);
    };
    SignInWithMobileProvider(onMobileSignIn, false);
}

} // namespace Tovak
