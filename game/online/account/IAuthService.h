#pragma once

#include "backend/Requests.h"
#include "game/online/IOnlineService.h"
#include "game/online/account/AuthState.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace Tovak {

struct AuthenticationValues;
class IMobileServicesProvider;

// The player's account. Every `code` is an error code, 0 for success (see OnlineErrorCode).
class IAuthService : public IOnlineService
{
public:
    virtual Engine::Event<AuthState>& OnAuthStateChanged() = 0;
    virtual Engine::Event<>& OnDisplayNameUpdated() = 0;

    // SIGNED_OUT while the player signs in by hand.
    virtual AuthState GetAuthState() const = 0;
    virtual const std::string& GetUserName() const = 0;
    virtual const std::string& GetUserUID() const = 0;
    virtual const Backend::EntityKey& GetEntityKey() const = 0;

    virtual void TryAutoAuth(std::function<void(int code)> OnResult) = 0;
    virtual void SignInWithDeviceIDLogin(std::function<void(int code, bool isNew)> OnResult,
                                         bool allowCreateAccount, int mobileProviderAuthError) = 0;
    virtual void SignInWithEmailAndPassword(const std::string& email, const std::string& password,
                                            std::function<void(int code, bool isNew)> OnResult) = 0;
    virtual void LogOut() = 0;

    virtual bool CanDeleteAccount() const = 0;
    virtual void DeleteAccount(std::function<void(bool)> OnCompleted) = 0;
    virtual void
    GetServerSideIdToken(std::function<void(int code, const std::vector<std::string>& texts)> OnResult) = 0;
    virtual void UpdateDisplayName(const std::string& displayName,
                                   std::function<void(int code)> OnResult) = 0;
    // None with any code but 0.
    virtual void GetRealtimeAuthToken(
        std::function<void(const std::optional<AuthenticationValues>& values, int code)> OnResult) = 0;

    // Turns an account of the device into one of the platform. Decide by the state, not by the code.
    virtual void
    TrySignInWithMobileProviderAndCheckLinked(std::function<void(int code, AuthState state)> OnResult) = 0;
    virtual IMobileServicesProvider* MobileServicesProvider() const = 0;
    // True from the player's wish to sign in by hand until its result is final: nothing is saved meanwhile.
    virtual void SetIsManuallyLoggingIn(bool state) = 0;
};

} // namespace Tovak
