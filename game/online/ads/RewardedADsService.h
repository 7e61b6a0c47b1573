/*
 * Declares a scene component that offers the network's rewarded videos as an online service. Init
 * must run before a video can show, and the update has to keep running, as it counts down the
 * pause between videos. Show and end share the stored callbacks, the pause and the showing flag.
 */
#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Pause.h"
#include "game/online/ads/IADsService.h"

namespace Tovak {

// Rewarded videos of the advertising network.
class RewardedADsService : public Engine::Component, public IADsService
{
public:
    void OnUpdate() override;
    void Describe(Engine::Fields& fields) override;

    OnlineServiceType ServiceType() const override { return OnlineServiceType::ADs; }
    // True from the start of Init; that the network has answered is told by OnInitSucceed.
    bool IsInitialized() const override { return isInitialized_; }
    // The same number before and after Init, so it does not tell whether the service has started.
    int InitializedStatusCode() const override { return 2; }
    void Init() override;
    // With the player's consent; a second call does nothing.
    void Init(bool isChild, bool hasConsent);
    Engine::Event<const OnlineServiceRequestInitEventArgs&>& OnInitSucceed() override { return initSucceed_; }
    Engine::Event<const OnlineServiceRequestInitEventArgs&>& OnInitFailed() override { return initFailed_; }
    void _OnApplicationPause(bool isPause) override;

    bool ShowRewardedAD(std::function<void()> OnAdClosed, std::function<void()> OnAdRewarded,
                        ShowAdMode showAdMode) override;
    bool IsRewardedAdAvailable() const override;
    // Can be slightly below zero, since the last frame's step is not cut off.
    float AdRemainingTime() const override { return rewardedAdsTimer; }
    Engine::Event<bool>& OnRewardedAdAvailableChanged() override { return availableChanged_; }
    Engine::Event<float>& OnRewardedAdTimerUpdated() override { return timerUpdated_; }
    Engine::Event<>& OnAboutToShowAd() override { return aboutToShow_; }
    Engine::Event<>& OnAdFailedToShow() override { return failedToShow_; }
    std::string GetAdsId() const override;

private:
    void OnNetworkInitialized();
    void OnOpened();
    void OnClosed();
    void OnRewarded();
    void OnShowFailed();
    void OnAvailable();
    void OnUnavailable();
    void EndVideo();

    std::string APP_KEY_ANDROID, REWARDED_PLACEMENT_ANDROID;
    std::string APP_KEY_IOS, REWARDED_PLACEMENT_IOS;
    // In seconds; this default holds unless the described field is given another value.
    float delayBetweenAds = 30;

    // Filled by Init from the described fields above.
    std::string appKey, rewardedPlacement;
    float rewardedAdsTimer = 0;
    // Held from the start of a video until EndVideo releases it.
    Engine::Pause pause_;
    // Guards against a second show, which would overwrite the callbacks of the running one.
    bool isShowing_ = false;
    // They stay stored after a video ends, until the next one replaces them.
    std::function<void()> OnRewardedAdClosed, OnRewardAdRewarded;

    bool isInitialized_ = false;
    Engine::Event<const OnlineServiceRequestInitEventArgs&> initSucceed_, initFailed_;
    Engine::Event<bool> availableChanged_;
    Engine::Event<float> timerUpdated_;
    Engine::Event<> aboutToShow_, failedToShow_;
};

} // namespace Tovak
