#pragma once

#include "backend/Result.h"
#include "engine/scene/Component.h"
#include "engine/text/Localization.h"
#include "game/online/account/AuthProviderType.h"
#include "game/online/account/IAuthService.h"
#include "game/online/account/IMobileServicesProvider.h"

#include <memory>

namespace Tovak {

// Gives the player one account for the whole run: that of his platform identity where he has one, that
// of his device otherwise. It links both whenever it can, so that his progress follows him.
class BackendAuthService : public Engine::Component, public IAuthService
{
public:
    using CodeAnswer = std::function<void(int code)>;
    using SignInAnswer = std::function<void(int code, bool isNew)>;
    using StateAnswer = std::function<void(int code, AuthState state)>;

    // The realtime service that networking tokens are issued for.
    static constexpr const char* RealtimeApplicationId = "tovak-realtime";

    void Describe(Engine::Fields& fields) override;

    OnlineServiceType ServiceType() const override { return OnlineServiceType::AUTH; }
    bool IsInitialized() const override { return isInitialized_; }
    int InitializedStatusCode() const override { return isInitialized_ ? 2 : 0; }
    void Init() override;
    Engine::Event<const OnlineServiceRequestInitEventArgs&>& OnInitSucceed() override { return initSucceed_; }
    Engine::Event<const OnlineServiceRequestInitEventArgs&>& OnInitFailed() override { return initFailed_; }

    Engine::Event<AuthState>& OnAuthStateChanged() override { return authStateChanged_; }
    Engine::Event<>& OnDisplayNameUpdated() override { return displayNameUpdated_; }
    AuthState GetAuthState() const override;
    const std::string& GetUserName() const override { return userName; }
    const std::string& GetUserUID() const override { return UserID; }
    const Backend::EntityKey& GetEntityKey() const override { return entityKey_; }

    // Sign-in
    void TryAutoAuth(CodeAnswer OnResult) override;
    void SignInWithDeviceIDLogin(SignInAnswer OnResult, bool allowCreateAccount,
                                 int mobileProviderAuthError) override;
    void SignInWithEmailAndPassword(const std::string& email, const std::string& password,
                                    SignInAnswer OnResult) override;
    void CreateNewAccountWithEmailAndPassword(const std::string& email, const std::string& password,
                                              const std::string& userName, SignInAnswer OnResult);
    void TrySignInWithMobileProviderAndCheckLinked(StateAnswer OnResult) override;
    void SetIsManuallyLoggingIn(bool state) override;
    void LogOut() override;

    // The account
    bool CanDeleteAccount() const override { return true; }
    void DeleteAccount(std::function<void(bool)> OnCompleted) override;
    void UpdateDisplayName(const std::string& displayName, CodeAnswer OnResult) override;
    void GetServerSideIdToken(
        std::function<void(int code, const std::vector<std::string>& texts)> OnResult) override;
    void GetRealtimeAuthToken(
        std::function<void(const std::optional<AuthenticationValues>& values, int code)> OnResult) override;
    IMobileServicesProvider* MobileServicesProvider() const override { return mobileServiceProvider.get(); }

private:
    using InfoAnswer = std::function<void(int code, const Backend::AccountInfo& info)>;

    void SetState(AuthState state); // and tells
    void KeepSession(const Backend::SignedIn& reply);
    void SaveSelectedProviderType(AuthProviderType type);
    void GetUserInfo(InfoAnswer OnResult);

    // With the platform identity
    void SignInWithMobileProvider(SignInAnswer OnResult, bool createAccount);
    void OnLoginResult(const Backend::SignedIn& reply, const SignInAnswer& OnResult);
    void OnLoginError(const Backend::Result& error, const SignInAnswer& OnResult);
    void SignInWithMobileProviderAndCheckDeviceIdAccount(CodeAnswer OnResult);
    void LinkOrCreateMobileAccount(int deviceCode, CodeAnswer OnResult);
    void TryLinkMobileAccountToDeviceId(StateAnswer OnResult);

    // With the device
    static std::string GetDeviceId();
    void OnLoginResultDeviceId(const Backend::SignedIn& reply, const SignInAnswer& OnResult);
    void SaveDeviceId();
    void CheckAccountDeviceIdAndUpdate(const Backend::AccountInfo& info);
    void LinkDeviceIdToAccount();
    void LinkDeviceIdToEmailAccount();
    void LinkDeviceId(std::string onSuccess, std::string onFailure); // what the log says then

    // By hand, from an account of the device
    void SignInFromLinkedDevice(StateAnswer OnResult);
    void CompareWithMobileAccount(const Backend::AccountInfo& deviceInfo, StateAnswer OnResult);
    void SignInFromSoloDevice(StateAnswer OnResult);

    // Keeps the account's display name filled.
    void StartNameUpkeep(double delay, std::optional<Backend::AccountInfo> info = {});
    Engine::Routine UpdateUserNameWithDelay(double delay, std::optional<Backend::AccountInfo> info);
    void GetDisplayName(std::function<void(const std::string& name, int code)> OnResult,
                        const std::optional<Backend::AccountInfo>& info);
    void OnDisplayName(const std::string& name, int code);
    void OnPlatformNameOffered(const std::string& name, int code);

    bool allowDeviceIdLoginAndroid = true;
    bool debugGameServices = false;
    Engine::LocalizedText notLoggedInUserName;

    std::string UserID, SessionTicket;
    Backend::EntityKey entityKey_;
    AuthState authState = AuthState::SIGNED_OUT;
    bool isManualLogInInProcess = false;
    bool isDeletionUnanswered = false; // it may have been done
    AuthProviderType selectedAuthProvider = AuthProviderType::NONE;
    std::string userName;
    std::unique_ptr<IMobileServicesProvider> mobileServiceProvider;
    Engine::RoutineHandle updateUserNameRoutine;

    bool isInitialized_ = false;
    Engine::Event<const OnlineServiceRequestInitEventArgs&> initSucceed_, initFailed_;
    Engine::Event<AuthState> authStateChanged_;
    Engine::Event<> displayNameUpdated_;
};

} // namespace Tovak
