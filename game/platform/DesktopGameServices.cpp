/*
 * Signs the player in with the identity from his key file. SignIn settles the state at once and
 * posts the answer to the World; RequestAuthCode gives a code only after a sign-in that succeeded.
 * Faults of the identity are logged and turned into an error status or an empty code, so the
 * callback is posted in either case.
 */
#include "game/platform/DesktopGameServices.h"

#include "backend/PlatformIdentity.h"
#include "engine/log/Log.h"
#include "engine/scene/World.h"
#include "engine/text/TextHash.h"

#include <array>

namespace Platform {

namespace {

// The same player always gets the same name.
std::string NameFor(const std::string& playerId)
{
    constexpr std::array first{"Swift", "Brave", "Jolly", "Lucky", "Mighty", "Clever", "Sunny", "Wild"};
    constexpr std::array second{"Paws",   "Biscuit", "Barker", "Rocket",
                                "Turnip", "Badger",  "Comet",  "Whiskers"};
    const uint32_t number = Engine::TextHash(playerId);
    // Each part uses other digits of the hash: 1000 gives 0, 5 and 15, thus SwiftBadger115. The
    // number stays within 100 to 999.
    return std::string(first[number % 8]) + second[number / 8 % 8] + std::to_string(number / 64 % 900 + 100);
}

} // namespace

void DesktopGameServices::SignIn(std::function<void(SignInStatus)> answer)
{
    // A copy, so that a fault here changes this answer but not the status set for later sign-ins.
    SignInStatus status = status_;
    if (status == SignInStatus::Success)
        try {
            userName_ = NameFor(Backend::PlatformIdentity(keyFile_).PlayerId());
        } catch (const std::exception& fault) {
            Engine::Log::Error(std::string("Platform sign-in: ") + fault.what());
            status = SignInStatus::InternalError;
        }
    // A sign-in that fails also ends an earlier one.
    isAuthenticated_ = status == SignInStatus::Success;
    // The first time, the platform's own dialog covers the game for a moment.
    const bool showsDialog = std::exchange(isFirstSignIn_, false);
    if (showsDialog)
        Engine::World::Get().Pause(true);
    // The game resumes before the answer, so the callback may pause it again for its own ends.
    Engine::World::Get().Post([answer = std::move(answer), status, showsDialog] {
        if (showsDialog)
            Engine::World::Get().Pause(false);
        answer(status);
    });
}

void DesktopGameServices::RequestAuthCode(bool, std::function<void(const std::string&)> answer)
{
    std::string code;
    if (isAuthenticated_)
        try {
            code = Backend::PlatformIdentity(keyFile_).CreateAuthCode();
        } catch (const std::exception& fault) {
            Engine::Log::Error(std::string("Platform auth code: ") + fault.what());
        }
    Engine::World::Get().Post([answer = std::move(answer), code] { answer(code); });
}

std::optional<std::string> DesktopGameServices::LocalUserName() const
{
    if (!isAuthenticated_)
        return std::nullopt;
    return userName_;
}

} // namespace Platform
