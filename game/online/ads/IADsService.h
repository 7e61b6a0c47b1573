#pragma once

#include "game/online/IOnlineService.h"

#include <functional>
#include <string>

namespace Tovak {

enum class ShowAdMode
{
    FORCE,
    OPTIONAL
};

// Videos that the player watches for a reward, with a pause between two of them.
class IADsService : public IOnlineService
{
public:
    // False, and no callback, when there is no video. While it shows, the game stands still and silent.
    virtual bool ShowRewardedAD(std::function<void()> OnAdClosed, std::function<void()> OnAdRewarded,
                                ShowAdMode showAdMode = ShowAdMode::FORCE) = 0;
    virtual bool IsRewardedAdAvailable() const = 0;
    virtual float AdRemainingTime() const = 0; // seconds until the next one may show; 0 or less: now
    virtual Engine::Event<bool>& OnRewardedAdAvailableChanged() = 0;
    virtual Engine::Event<float>& OnRewardedAdTimerUpdated() = 0; // the remaining seconds
    virtual Engine::Event<>& OnAboutToShowAd() = 0;
    virtual Engine::Event<>& OnAdFailedToShow() = 0; // also when there was none to show
    virtual std::string GetAdsId() const = 0;
};

} // namespace Tovak
