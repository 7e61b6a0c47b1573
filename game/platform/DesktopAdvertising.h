#pragma once

#include "game/platform/Advertising.h"

namespace Platform {

// Without an advertising network the game shows a clip of its own.
class DesktopAdvertising : public Advertising, public Engine::Trackable
{
public:
    void SetConsent(bool) override {}
    void SetMetadata(const std::string&, const std::string&) override {}
    void TrackNetworkState(bool) override {}
    void Initialize(const std::string& appKey) override;
    void ValidateIntegration() override {}
    bool IsVideoReady() const override { return isInitialized_ && !isShowing_ && !isSoldOut_; }
    void ShowVideo(const std::string& placement) override;
    void ReportPause(bool) override {}
    std::string AdvertisingId() const override { return ""; } // nobody is followed

    void SetSoldOut(bool soldOut); // to try out how the game copes

private:
    void Begin();
    void End(bool isWatched);

    bool isInitialized_ = false, isShowing_ = false, isSoldOut_ = false;
};

} // namespace Platform
