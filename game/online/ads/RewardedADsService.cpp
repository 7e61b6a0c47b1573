/*
 * Runs rewarded videos one at a time, with the game muted and paused during a video and a
 * countdown before the next. Init hands the consent to the network and starts it, and the handlers
 * for videos are connected once it reports back. A show that goes ahead stores its callbacks, sets
 * isShowing_ and takes sound and time away; EndVideo gives them back after a close or a failure.
 * Listeners learn about availability from the network's events or from the countdown, whichever is
 * the last to allow a video.
 */
#include "game/online/ads/RewardedADsService.h"

#include "engine/audio/Audio.h"
#include "engine/content/Fields.h"
#include "engine/log/Log.h"
#include "engine/scene/World.h"
#include "engine/text/Numbers.h"
#include "game/core/ServiceProvider.h"
#include "game/core/stats/IStatsService.h"
#include "game/core/utils/StringUtils.h"
#include "game/platform/Services.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<RewardedADsService> registration("RewardedADsService");

Platform::Advertising& Ads()
{
    return *Platform::Services::Get().advertising;
}

const char* Flag(bool value)
{
    return value ? "true" : "false";
}

} // namespace

void RewardedADsService::Describe(Fields& fields)
{
    fields("APP_KEY_ANDROID", APP_KEY_ANDROID)("REWARDED_PLACEMENT_ANDROID", REWARDED_PLACEMENT_ANDROID)(
        "APP_KEY_IOS", APP_KEY_IOS)("REWARDED_PLACEMENT_IOS", REWARDED_PLACEMENT_IOS)("delayBetweenAds",
                                                                                      delayBetweenAds);
}

void RewardedADsService::Init(bool isChild, bool hasConsent)
{
    Log::Info("REWARDED ADS 1~ attempt init");
    if (isInitialized_)
        return;
    // Being a child outweighs the consent. For an adult who agrees, do_not_sell and
    // is_deviceid_optout become "false"; for a child both are "true", whatever hasConsent says.
    const bool isConsenting = hasConsent && !isChild;
    Ads().SetConsent(isConsenting);
    Ads().SetMetadata("is_child_directed", Flag(isChild));
    Ads().SetMetadata("do_not_sell", Flag(!isConsenting));
    Ads().SetMetadata("is_deviceid_optout", Flag(!isConsenting));
    Ads().SetMetadata("Family_Self_Certified_SDKS", Flag(isChild));
    // Consent and metadata go in first, so that they are in force when the network starts.
    Init();
}

void RewardedADsService::Init()
{
    // The overload with consent checks this flag, so setting it here keeps later calls from
    // subscribing again.
    isInitialized_ = true;
    appKey = APP_KEY_ANDROID;
    rewardedPlacement = REWARDED_PLACEMENT_ANDROID;
    Log::Info("REWARDED ADS 2~ attempt init");
    Ads().TrackNetworkState(true);
    Ads().Initialized.Add(this, &RewardedADsService::OnNetworkInitialized);
    Ads().Initialize(appKey);
    Ads().ValidateIntegration();
}

void RewardedADsService::OnNetworkInitialized()
{
    // Listeners are told before the video handlers are connected, so what they do in response
    // cannot rely on those handlers yet.
    initSucceed_({*this});
    Ads().Opened.Add(this, &RewardedADsService::OnOpened);
    Ads().Closed.Add(this, &RewardedADsService::OnClosed);
    Ads().Rewarded.Add(this, &RewardedADsService::OnRewarded);
    Ads().ShowFailed.Add(this, &RewardedADsService::OnShowFailed);
    Ads().Available.Add(this, &RewardedADsService::OnAvailable);
    Ads().Unavailable.Add(this, &RewardedADsService::OnUnavailable);
    Log::Info(std::string("REWARDED ADS ~ rewarded ad inited -> is available ") +
              StringUtils::Written(IsRewardedAdAvailable()) + " remiaing time " +
              FormatNumber(rewardedAdsTimer));
}

void RewardedADsService::OnUpdate()
{
    if (rewardedAdsTimer <= 0)
        return;
    // The countdown goes on whatever the time scale is. It may pass below zero: 0.01 s left minus
    // a frame of 0.03 s gives -0.02, which is sent to listeners as it is.
    rewardedAdsTimer -= GetWorld().GetTime().UnscaledDelta();
    timerUpdated_(rewardedAdsTimer);
    // Until the timer has run out this is false, and afterwards the early return above skips it,
    // so the countdown announces a video at most once.
    if (IsRewardedAdAvailable())
        availableChanged_(true);
}

bool RewardedADsService::IsRewardedAdAvailable() const
{
    // The order spares the network the question while the pause lasts or before Init.
    return rewardedAdsTimer <= 0 && isInitialized_ && Ads().IsVideoReady();
}

bool RewardedADsService::ShowRewardedAD(std::function<void()> OnAdClosed, std::function<void()> OnAdRewarded,
                                        ShowAdMode)
{
    if (isShowing_)
        return false; // nothing of it may touch what the running one restores
    Log::Info("REWARDED ADS ~  Show rewarded ad!");
    aboutToShow_();
    rewardedAdsTimer = delayBetweenAds;
    if (!isInitialized_ || !Ads().IsVideoReady()) {
        failedToShow_(); // takes the announcement back
        return false;
    }
    // Stored past the last refusal, so a call that returns false neither keeps its callbacks nor
    // replaces earlier ones.
    OnRewardedAdClosed = std::move(OnAdClosed);
    OnRewardAdRewarded = std::move(OnAdRewarded);
    // The flag, the silence and the pause must come before ShowVideo. If it fails inside the call,
    // EndVideo runs there and then, and anything taken away afterwards would stay away. The result
    // is still true in that case, and OnAdClosed has already been called.
    isShowing_ = true;
    GetWorld().System<Audio>().SetListenerVolume(0);
    pause_.Hold();
    Ads().ShowVideo(rewardedPlacement); // may fail at once
    return true;
}

void RewardedADsService::OnOpened()
{
    Log::Info("REWARDED ADS ~ ON AD OPENED");
}

void RewardedADsService::OnClosed()
{
    Log::Info("REWARDED ADS ~ ON REWARDED CLOSED");
    EndVideo();
}

// Watching is counted even when no callback was given. The pause stays held, because ending the
// video is left to OnClosed.
void RewardedADsService::OnRewarded()
{
    Log::Info("REWARDED ADS ~ ON REWARDED REWARDED");
    Service<IStatsService>().Report(StatKey::AD_WATCHED, 1);
    if (const auto rewarded = OnRewardAdRewarded)
        rewarded();
}

void RewardedADsService::OnShowFailed()
{
    Log::Error("REWARDED ADS ~ ON REWARDED FAILED TO SHOW");
    // The game gets sound and time back first and OnAdClosed is called, then the failure is
    // announced. A reward therefore belongs in OnAdRewarded.
    EndVideo();
    failedToShow_();
}

void RewardedADsService::EndVideo()
{
    // Cleared before the callback, or a video started from it would be refused as a second one.
    isShowing_ = false;
    GetWorld().System<Audio>().SetListenerVolume(1);
    pause_.Release();
    if (const auto closed = OnRewardedAdClosed) // a copy: it may show the next one
        closed();
}

void RewardedADsService::OnAvailable()
{
    // A video that becomes ready with 12 s left is kept quiet until the countdown ends.
    if (rewardedAdsTimer <= 0)
        availableChanged_(true);
    Log::Info("Rewarded ads On Ad available remaining time " + FormatNumber(rewardedAdsTimer));
}

void RewardedADsService::OnUnavailable()
{
    availableChanged_(false);
    Log::Info("Rewarded ads On Ad unavailable");
}

void RewardedADsService::_OnApplicationPause(bool isPause)
{
    Ads().ReportPause(isPause);
}

std::string RewardedADsService::GetAdsId() const
{
    return Ads().AdvertisingId();
}

} // namespace Tovak
