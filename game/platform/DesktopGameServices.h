#pragma once

#include "game/platform/GameServices.h"

#include <filesystem>

namespace Platform {

// A desktop has no game services: the player is who holds the key file in his data folder.
class DesktopGameServices : public GameServices
{
public:
    explicit DesktopGameServices(std::filesystem::path keyFile) : keyFile_(std::move(keyFile)) {}

    void SetDebugLogging(bool) override {}
    void Activate() override {}
    bool IsAuthenticated() const override { return isAuthenticated_; }
    void SignIn(std::function<void(SignInStatus)> answer) override;
    void RequestAuthCode(bool refreshToken, std::function<void(const std::string& code)> answer) override;
    std::optional<std::string> LocalUserName() const override;

    // What sign-ins end with, to try out how the game copes.
    void SetNextStatus(SignInStatus status) { status_ = status; }

private:
    std::filesystem::path keyFile_;
    SignInStatus status_ = SignInStatus::Success;
    bool isAuthenticated_ = false;
    bool isFirstSignIn_ = true;
    std::string userName_;
};

} // namespace Platform
