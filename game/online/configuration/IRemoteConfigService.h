#pragma once

#include "engine/scene/Event.h"
#include "engine/text/Localization.h"
#include "game/core/IService.h"
#include "game/online/configuration/RemoteGameConfig.h"

#include <functional>

namespace Tovak {

// Asks the backend whether this build is the newest and whether online matches are open.
class IRemoteConfigService : public IService
{
public:
    virtual const RemoteGameConfig& RemoteGameConfigCached() const = 0;
    // With an error code the configuration is all zero: it says nothing about the build.
    virtual void
    FetchRemoteConfig(std::function<void(int code, const RemoteGameConfig&)> OnCompleted = {}) = 0;
    virtual void GoToStorePage() = 0;
    virtual void StartChecking(bool start) = 0; // fetches now and then again
    virtual void ShowUpdatePopUp() = 0;         // closing it leads to the store and quits
    virtual Engine::Event<int, const RemoteGameConfig&>& OnRemoteConfigUpdated() = 0;
    virtual const Engine::LocalizedText& GameUpdateAvailableLabelText() const = 0;
    virtual const Engine::LocalizedText& GameUpdateMessageText() const = 0;
    virtual const Engine::LocalizedText& GameUpdateGoToStoreText() const = 0;
    virtual const Engine::LocalizedText& GameUpdateIgnoreText() const = 0;
};

} // namespace Tovak
