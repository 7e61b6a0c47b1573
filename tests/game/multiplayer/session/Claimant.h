#pragma once

#include "game/online/account/AuthenticationValues.h"
#include "game/online/account/IAuthService.h"

namespace Tovak::Test {

// An account that says it is somebody.
struct Claimant : IAuthService
{
    explicit Claimant(std::string id) : uid(std::move(id)) {}

    Engine::Event<AuthState>& OnAuthStateChanged() override { return stateChanged; }
    Engine::Event<>& OnDisplayNameUpdated() override { return nameUpdated; }
    AuthState GetAuthState() const override { return AuthState::SIGNED_IN_FULL; }
    const std::string& GetUserName() const override { return uid; }
    const std::string& GetUserUID() const override { return uid; }
    const Backend::EntityKey& GetEntityKey() const override { return entity; }
    void TryAutoAuth(std::function<void(int)>) override {}
    void SignInWithDeviceIDLogin(std::function<void(int, bool)>, bool, int) override {}
    void SignInWithEmailAndPassword(const std::string&, const std::string&,
                                    std::function<void(int, bool)>) override
    {
    }
    void LogOut() override {}
    bool CanDeleteAccount() const override { return false; }
    void DeleteAccount(std::function<void(bool)>) override {}
    void GetServerSideIdToken(std::function<void(int, const std::vector<std::string>&)>) override {}
    void UpdateDisplayName(const std::string&, std::function<void(int)>) override {}
    void GetRealtimeAuthToken(std::function<void(const std::optional<AuthenticationValues>&, int)>) override
    {
    }
    void TrySignInWithMobileProviderAndCheckLinked(std::function<void(int, AuthState)>) override {}
    IMobileServicesProvider* MobileServicesProvider() const override { return nullptr; }
    void SetIsManuallyLoggingIn(bool) override {}

    OnlineServiceType ServiceType() const override { return OnlineServiceType::AUTH; }
    bool IsInitialized() const override { return true; }
    int InitializedStatusCode() const override { return 2; }
    void Init() override {}
    Engine::Event<const OnlineServiceRequestInitEventArgs&>& OnInitSucceed() override { return inited; }
    Engine::Event<const OnlineServiceRequestInitEventArgs&>& OnInitFailed() override { return inited; }

private:
    std::string uid;
    Backend::EntityKey entity;
    Engine::Event<AuthState> stateChanged;
    Engine::Event<> nameUpdated;
    Engine::Event<const OnlineServiceRequestInitEventArgs&> inited;
};

} // namespace Tovak::Test
