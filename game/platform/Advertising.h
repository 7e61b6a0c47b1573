#pragma once

#include "engine/scene/Event.h"

#include <string>

namespace Platform {

// Rewarded videos of the advertising network. Its events come on the main thread.
class Advertising
{
public:
    virtual ~Advertising() = default;

    virtual void SetConsent(bool given) = 0;
    virtual void SetMetadata(const std::string& key, const std::string& value) = 0;
    virtual void TrackNetworkState(bool on) = 0;
    virtual void Initialize(const std::string& appKey) = 0; // for rewarded videos alone
    virtual void ValidateIntegration() = 0;

    virtual bool IsVideoReady() const = 0;
    // The application is paused around the video.
    virtual void ShowVideo(const std::string& placement) = 0;
    virtual void ReportPause(bool paused) = 0;
    virtual std::string AdvertisingId() const = 0;

    Engine::Event<> Initialized;
    Engine::Event<> Opened, Closed, ShowFailed;
    Engine::Event<> Rewarded; // before Closed; never without it
    Engine::Event<> Available, Unavailable;
};

} // namespace Platform
