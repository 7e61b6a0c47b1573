/*
 * Shows rewarded videos of the advertising network, silences and freezes the game meanwhile, and
 * counts down the pause before the next one. Init passes the consent on and starts the network,
 * whose Initialized event then connects the handlers for the videos. ShowRewardedAD keeps the two
 * callbacks for those handlers: OnRewarded calls one, and EndVideo, reached from a close or a
 * failure, restores sound and time and calls the other. The timer and the network's readiness
 * together decide what listeners hear about availability.
 */
#include "game/online/ads/IronSourceADsService.h"

#include "engine/audio/Audio.h"
#include "engine/content/Fields.h"
#include "engine/log/Log.h"
#include "engine/scene/World.h"
#include "engine/text/Numbers.h"
#include "game/core/ServiceProvider.h"
#include "game/core/utils/StringUtils.h"
#include "game/liveops/IStatsService.h"
#include "game/platform/Services.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<IronSourceADsService> registration("IronSourceADsService");

Platform::Advertising& Network()
{
    return *Platform::Services::Get().advertising;
}

const char* Flag(bool value)
{
    return value ? "true" : "false";
}

} // namespace

void IronSourceADsService::Describe(Fields& fields)
{
    fields("APP_KEY_ANDROID", APP_KEY_ANDROID)("REWARDED_PLACEMENT_ANDROID", REWARDED_PLACEMENT_ANDROID)(
        "APP_KEY_IOS", APP_KEY_IOS)("REWARDED_PLACEMENT_IOS", REWARDED_PLACEMENT_IOS)("delayBetweenAds",
                                                                                      delayBetweenAds);
}

void IronSourceADsService::Init(bool isChild, bool hasConsent)
{
    Log::Info("IRON SOURCE 1~ attempt init");
    if (isInitialized_)
        return;
    // A child never counts as consenting. With isChild and hasConsent both true, consent is passed
    // on as false and do_not_sell as "true".
    const bool isConsenting = hasConsent && !isChild;
    Network().SetConsent(isConsenting);
    Network().SetMetadata("is_child_directed", Flag(isChild));
    Network().SetMetadata("do_not_sell", Flag(!isConsenting));
    Network().SetMetadata("is_deviceid_optout", Flag(!isConsenting));
    Network().SetMetadata("Family_Self_Certified_SDKS", Flag(isChild));
    // The network starts here, so the consent and the metadata have to be set by now.
    Init();
}

void IronSourceADsService::Init()
{
    // Set before the network has answered, so that a second call with consent returns early and
    // does not add the handler twice.
    isInitialized_ = true;
    appKey = APP_KEY_ANDROID;
    rewardedPlacement = REWARDED_PLACEMENT_ANDROID;
    Log::Info("IRON SOURCE 2~ attempt init");
    Network().TrackNetworkState(true);
    // Added before Initialize, so that an answer given during that call is not missed.
    Network().Initialized.Add(this, &IronSourceADsService::OnNetworkInitialized);
    Network().Initialize(appKey);
    Network().ValidateIntegration();
}

void IronSourceADsService::OnNetworkInitialized()
{
    initSucceed_({*this});
    Network().Opened.Add(this, &IronSourceADsService::OnOpened);
    Network().Closed.Add(this, &IronSourceADsService::OnClosed);
    Network().Rewarded.Add(this, &IronSourceADsService::OnRewarded);
    Network().ShowFailed.Add(this, &IronSourceADsService::OnShowFailed);
    Network().Available.Add(this, &IronSourceADsService::OnAvailable);
    Network().Unavailable.Add(this, &IronSourceADsService::OnUnavailable);
    Log::Info(std::string("IRON SOURCE ~ rewarded ad inited -> is available ") +
              StringUtils::Written(IsRewardedAdAvailable()) + " remiaing time " +
              FormatNumber(rewardedAdsTimer));
}

void IronSourceADsService::OnUpdate()
{
    if (rewardedAdsTimer <= 0)
        return;
    // Unscaled time keeps the countdown independent of the game's time scale, which is 0 during a
    // video. With 0.01 s left and a frame of 0.02 s, listeners get -0.01.
    rewardedAdsTimer -= GetWorld().GetTime().UnscaledDelta();
    timerUpdated_(rewardedAdsTimer);
    // This can be true just in the frame in which the timer runs out, because the next update
    // returns at the top. If no video is ready then, OnAvailable brings the news later.
    if (IsRewardedAdAvailable())
        availableChanged_(true);
}

bool IronSourceADsService::IsRewardedAdAvailable() const
{
    // The network is asked last, after the pause is over and Init has run.
    return rewardedAdsTimer <= 0 && isInitialized_ && Network().IsVideoReady();
}

bool IronSourceADsService::ShowRewardedAD(std::function<void()> OnAdClosed,
                                          std::function<void()> OnAdRewarded, ShowAdMode)
{
    Log::Info("IRON SOURCE ~  Show rewarded ad!");
    aboutToShow_();
    rewardedAdsTimer = delayBetweenAds;
    timeScaleOnWatchRewardedAd = GetWorld().GetTime().Scale();
    // The callbacks have not been stored yet, so a false result leaves them uncalled.
    if (!isInitialized_ || !Network().IsVideoReady()) {
        failedToShow_(); // takes the announcement back
        return false;
    }
    OnRewardedAdClosed = std::move(OnAdClosed);
    OnRewardAdRewarded = std::move(OnAdRewarded);
    Network().ShowVideo(rewardedPlacement);
    GetWorld().System<Audio>().SetListenerVolume(0);
    GetWorld().GetTime().SetScale(0);
    return true;
}

void IronSourceADsService::OnOpened()
{
    Log::Info("IRON SOURCE ~ ON AD OPENED");
}

void IronSourceADsService::OnClosed()
{
    Log::Info("IRON SOURCE ~ ON REWARDED CLOSED");
    EndVideo();
}

// The reward comes apart from the end of the video, so sound and time are left alone here. The
// callback is copied before the call, which keeps it alive even if it leads to the member being
// replaced.
void IronSourceADsService::OnRewarded()
{
    Log::Info("IRON SOURCE ~ ON REWARDED REWARDED");
    ServiceProvider::GetService<IStatsService>().Report(StatKey::AD_WATCHED, 1);
    if (const auto rewarded = OnRewardAdRewarded)
        rewarded();
}

// A failure ends like a close, so OnAdClosed runs here too and is no proof that a video was
// watched. Listeners of failedToShow_ hear of it after sound and time are back.
void IronSourceADsService::OnShowFailed()
{
    Log::Error("IRON SOURCE ~ ON REWARDED FAILED TO SHOW");
    EndVideo();
    failedToShow_();
}

void IronSourceADsService::EndVideo()
{
    GetWorld().System<Audio>().SetListenerVolume(1);
    // Time is restored before the callback runs, so that a video started from it saves the game's
    // scale and not 0.
    GetWorld().GetTime().SetScale(timeScaleOnWatchRewardedAd);
    if (const auto closed = OnRewardedAdClosed) // a copy: it may show the next one
        closed();
}

void IronSourceADsService::OnAvailable()
{
    // During the pause a ready video is not announced; OnUpdate does that when the timer runs out.
    if (rewardedAdsTimer <= 0)
        availableChanged_(true);
    Log::Info("Iron source On Ad available remaining time " + FormatNumber(rewardedAdsTimer));
}

void IronSourceADsService::OnUnavailable()
{
    availableChanged_(false);
    Log::Info("Iron source On Ad unavailable");
}

void IronSourceADsService::_OnApplicationPause(bool isPause)
{
    Network().ReportPause(isPause);
}

std::string IronSourceADsService::GetAdsId() const
{
    return Network().AdvertisingId();
}

} // namespace Tovak
