/*
 * Fetches the newest version and the switch for online matches from the backend's title data and
 * turns them into a RemoteGameConfig. Each fetch ends in one shared step that updates the cache,
 * answers the caller and raises the event, in that order. A routine can repeat the fetch at a
 * fixed pause, and a pop-up can send the player to the store. OnCreated has to run before the
 * first fetch, because it chooses the version key.
 */
#include "game/online/configuration/RemoteConfigService.h"

#include "backend/Client.h"
#include "engine/content/Fields.h"
#include "engine/log/Log.h"
#include "engine/scene/World.h"
#include "game/core/DevelopmentBuild.h"
#include "game/core/ServiceProvider.h"
#include "game/online/BackendConnection.h"
#include "game/online/account/OnlineErrorCode.h"
#include "game/online/configuration/VersionData.h"
#include "game/platform/Services.h"
#include "game/ui/framework/popups/IInfoPanelUIService.h"

#include <charconv>

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<RemoteConfigService> registration("RemoteConfigService");

constexpr float ShortestInterval = 15;

// Accepts a text only if it is one number from its first to its last character and fits an int:
// "42" gives 42, while "42a", " 42" and a missing key give nothing.
std::optional<int> ReadInteger(const Backend::Texts& values, const std::string& key)
{
    const auto found = values.find(key);
    if (found == values.end())
        return std::nullopt;
    const std::string& text = found->second;
    int number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

} // namespace

void RemoteConfigService::Describe(Fields& fields)
{
    fields("ignoreVersionChecks", ignoreVersionChecks)("fetchConfigInterval", fetchConfigInterval)(
        "versionData", versionData)("PLAYSTORE_URL", PLAYSTORE_URL)(
        "GameUpdateAvailableLabelText", availableLabelText_)("GameUpdateMessageText", messageText_)(
        "GameUpdateGoToStoreText", goToStoreText_)("GameUpdateIgnoreText", ignoreText_);
    fields.Check(versionData != nullptr, "versionData", "the name of a VersionData asset");
}

void RemoteConfigService::OnCreated()
{
    // A configured 5 becomes 15 and 60 stays 60, so a tiny or negative value cannot make the
    // routine send without pause.
    fetchConfigInterval = std::max(fetchConfigInterval, ShortestInterval);
    versionKey = ANDROID_VERSION_KEY;
    // Outside a development build the flag is cleared, whatever the fields say.
    ignoreVersionChecks = ignoreVersionChecks && IsDevelopmentBuild;
}

void RemoteConfigService::FetchRemoteConfig(
    std::function<void(int code, const RemoteGameConfig&)> OnCompleted)
{
    // After an error the cache keeps the last good values, while the caller and the listeners get
    // the code with a zero configuration.
    const auto complete = [this, OnCompleted](int code, const RemoteGameConfig& config) {
        if (code == Backend::Success) // else what was known still holds
            remoteGameConfigCached_ = config;
        if (OnCompleted)
            OnCompleted(code, config);
        updated_(code, config);
    };
    // Here the callback runs before FetchRemoteConfig returns, and no request is sent.
    if (ignoreVersionChecks)
        return complete(Backend::Success, {versionData->AndroidVersionBundleCode, true, true});
    const auto answer = [this, complete](const Backend::Result& result, const Backend::DataEntries& data) {
        if (result.Succeeded())
            return complete(Backend::Success, Read(data));
        Log::Error("Version failed to be fetched!\n" + Written(result));
        complete(result.code, {});
    };
    // Both keys go into one request, so version and switch come from the same answer.
    BackendConnection::Client().Send(Backend::GetTitleDataRequest{{versionKey, MP_KEY}},
                                     WhileAlive(*this, answer));
}

// A version that is missing or unreadable leaves versionCode 0 and isLatest false, although the
// fetch itself counts as a success.
RemoteGameConfig RemoteConfigService::Read(const Backend::DataEntries& titleData) const
{
    RemoteGameConfig config;
    if (const auto version = ReadInteger(titleData.values, versionKey)) {
        config.versionCode = *version;
        // With 120 in the backend, build 120 or 121 is the latest and build 119 is not.
        config.isLatest = versionData->AndroidVersionBundleCode >= *version;
    }
    // Only the number 1 opens matches: an empty optional never equals 1, so a missing or malformed
    // value closes them.
    config.MPAvailable = ReadInteger(titleData.values, MP_KEY) == 1;
    return config;
}

void RemoteConfigService::StartChecking(bool start)
{
    // Stopping first keeps a second StartChecking(true) from leaving two loops running.
    checking_.Stop();
    if (start)
        checking_ = StartRoutine(FetchAgainAndAgain());
}

Routine RemoteConfigService::FetchAgainAndAgain()
{
    for (;;) {
        // The loop does not wait for the answer, so the pause counts from the sending.
        FetchRemoteConfig({});
        co_await RealSeconds(fetchConfigInterval);
    }
}

void RemoteConfigService::ShowUpdatePopUp()
{
    // The game quits even if the store page could not be opened, which is only logged.
    const auto close = [this] {
        GoToStorePage();
        World::Get().Quit();
    };
    Service<IInfoPanelUIService>().Init(WhileAlive(*this, close), messageText_.Get());
}

void RemoteConfigService::GoToStorePage()
{
    if (!Platform::Services::Get().device->OpenAddress(PLAYSTORE_URL))
        Log::Error("Failed to open store page! " + PLAYSTORE_URL);
}

} // namespace Tovak
