/*
 * Locks and unlocks a rewarded-video button as the ads service reports, and swaps its watch text
 * for the seconds left during a pause. OnEnabled() reads the present state and then subscribes;
 * OnDisabled() locks the button and unsubscribes. UpdateState() and the events share the same two
 * handlers.
 */
#include "game/ui/framework/buttons/AdsButtonController.h"

#include "engine/content/Fields.h"
#include "engine/ui/Label.h"
#include "game/core/ServiceProvider.h"
#include "game/online/ads/IADsService.h"
#include "game/ui/framework/Show.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"

#include <cmath>

namespace Tovak {

using namespace Engine;

namespace {

const RegisterComponent<AdsButtonController> registration("AdsButtonController");

IADsService* Ads()
{
    return ServiceProvider::FindService<IADsService>();
}

} // namespace

void AdsButtonController::Describe(Fields& f)
{
    f("timerText", timerText)("watchText", watchText);
}

void AdsButtonController::OnEnabled()
{
    IADsService* ads = Ads();
    if (!ads)
        return;
    // The events tell of changes, so the present state has to be fetched once.
    UpdateState();
    ads->OnRewardedAdAvailableChanged().Add(this, &AdsButtonController::OnAdsAvailable);
    ads->OnRewardedAdTimerUpdated().Add(this, &AdsButtonController::OnAdsTimerUpdated);
    // A second tap in the same frame would be told that there is no video, and take back what waits for it.
    ads->OnAboutToShowAd().Add(this, [this] { OnAdsAvailable(false); });
}

void AdsButtonController::OnDisabled()
{
    Init();
    if (IADsService* ads = Ads()) {
        ads->OnRewardedAdAvailableChanged().Remove(this, &AdsButtonController::OnAdsAvailable);
        ads->OnRewardedAdTimerUpdated().Remove(this, &AdsButtonController::OnAdsTimerUpdated);
        // The lambda cannot be named again for Remove(), so everything of this object goes.
        ads->OnAboutToShowAd().RemoveAllOf(this);
    }
}

void AdsButtonController::Init()
{
    ShowTimer(false);
    OnAdsAvailable(false);
}

void AdsButtonController::UpdateState()
{
    ShowTimer(false);
    const IADsService* ads = Ads();
    if (!ads || !IsEnabled())
        return;
    OnAdsAvailable(ads->IsRewardedAdAvailable());
    // Must come second: a running pause locks the button even if a video is available.
    OnAdsTimerUpdated(ads->AdRemainingTime());
}

void AdsButtonController::OnAdsAvailable(bool isAvailable)
{
    Find<ButtonWithFeedbacks>()->SetButtonInteractable(isAvailable);
}

// A video that another button showed starts the pause, too, and nobody announces that.
void AdsButtonController::OnAdsTimerUpdated(float remainingTime)
{
    const bool isWaiting = remainingTime > 0;
    ShowTimer(isWaiting);
    // The end of a pause brings back the watch text but does not unlock; that is left to
    // OnAdsAvailable().
    if (!isWaiting)
        return;
    // Rounded to the nearest second, so 0.4 shows "0" while the button still waits.
    timerText->SetText(std::to_string(static_cast<int>(std::nearbyint(remainingTime))));
    OnAdsAvailable(false);
}

void AdsButtonController::ShowTimer(bool show)
{
    Show(timerText, show);
    Show(watchText, !show);
}

} // namespace Tovak
