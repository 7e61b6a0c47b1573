#pragma once

#include <functional>
#include <optional>
#include <string>

namespace Platform {

enum class SignInStatus
{
    Success = 0,
    InternalError = 1,
    Canceled = 2
};

// The platform's own account of the player, with which he signs in to the game's backend.
class GameServices
{
public:
    virtual ~GameServices() = default;

    virtual void SetDebugLogging(bool on) = 0;
    // From here on the game's local player is the platform's.
    virtual void Activate() = 0;

    virtual bool IsAuthenticated() const = 0;
    // The platform may show an interface of its own. Answers on the main thread.
    virtual void SignIn(std::function<void(SignInStatus)> answer) = 0;
    // A code for one backend sign-in; empty when there is none. Never store or log it.
    virtual void RequestAuthCode(bool refreshToken, std::function<void(const std::string& code)> answer) = 0;
    // None when the platform has no profile of a local player.
    virtual std::optional<std::string> LocalUserName() const = 0;
};

} // namespace Platform
