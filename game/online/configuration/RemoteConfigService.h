/*
 * Declares the component that caches the backend's word on versions and online matches. Callers
 * can read the cache, pass a callback to one fetch, or listen to the event that follows each
 * completed fetch.
 */
#pragma once

#include "engine/scene/Component.h"
#include "game/online/configuration/IRemoteConfigService.h"

#include <memory>
#include <string>

namespace Backend {
struct DataEntries;
}

namespace Tovak {

class VersionData;

// Reads the newest version and the switch for online matches from the backend's title data.
class RemoteConfigService : public Engine::Component, public IRemoteConfigService
{
public:
    static constexpr const char* ANDROID_VERSION_KEY = "ANDROID_VERSION";
    static constexpr const char* IOS_VERSION_KEY = "IOS_VERSION";
    static constexpr const char* MP_KEY = "MP";

    void OnCreated() override;
    void Describe(Engine::Fields& fields) override;

    // All zero until a first fetch succeeds; later failures do not reset it.
    const RemoteGameConfig& RemoteGameConfigCached() const override { return remoteGameConfigCached_; }
    void FetchRemoteConfig(std::function<void(int code, const RemoteGameConfig&)> OnCompleted) override;
    void GoToStorePage() override;
    void StartChecking(bool start) override;
    void ShowUpdatePopUp() override;
    Engine::Event<int, const RemoteGameConfig&>& OnRemoteConfigUpdated() override { return updated_; }
    const Engine::LocalizedText& GameUpdateAvailableLabelText() const override { return availableLabelText_; }
    const Engine::LocalizedText& GameUpdateMessageText() const override { return messageText_; }
    const Engine::LocalizedText& GameUpdateGoToStoreText() const override { return goToStoreText_; }
    const Engine::LocalizedText& GameUpdateIgnoreText() const override { return ignoreText_; }

private:
    RemoteGameConfig Read(const Backend::DataEntries& titleData) const;
    Engine::Routine FetchAgainAndAgain();

    // Counts in development builds only, since OnCreated clears it elsewhere.
    bool ignoreVersionChecks = false;
    // Seconds of real time between two fetches, raised to at least 15 in OnCreated.
    float fetchConfigInterval = 60;
    // Must be set: it is read without a null check when a configuration is built.
    std::shared_ptr<VersionData> versionData;
    std::string PLAYSTORE_URL;
    Engine::LocalizedText availableLabelText_, messageText_, goToStoreText_, ignoreText_;

    // Empty until OnCreated picks the key.
    std::string versionKey;
    RemoteGameConfig remoteGameConfigCached_;
    // Kept so that StartChecking can end the running loop.
    Engine::RoutineHandle checking_;
    // Raised after failures too, so listeners must look at the code first.
    Engine::Event<int, const RemoteGameConfig&> updated_;
};

} // namespace Tovak
