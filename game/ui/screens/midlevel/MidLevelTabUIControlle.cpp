/*
 * Runs one restore choice of the mid-level offer, from selection to payment with gems or a
 * rewarded ad. Init copies the price and hooks up the buttons, and Enable switches the tab between
 * chosen and not. A payment attempt first raises OnRestoreButton, then asks for confirmation or
 * starts the ad, and raises OnRestoreButtonCanceled if it falls through. The restore itself is
 * left to the shared MidLevelData.
 */
#include "game/ui/screens/midlevel/MidLevelTabUIControlle.h"

#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/ui/Label.h"
#include "game/core/ServiceProvider.h"
#include "game/core/wallet/IResourcesService.h"
#include "game/online/ads/IADsService.h"
#include "game/ui/framework/Utils.h"
#include "game/ui/framework/buttons/AdsButtonController.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/framework/layout/AvailabilityManager.h"
#include "game/ui/framework/popups/IConfirmUIPanelService.h"

namespace Tovak {

using namespace Engine;

namespace {
const RegisterComponent<MidLevelTabUIControlle> registration("MidLevelTabUIControlle");
}

void MidLevelTabUIControlle::Describe(Fields& f)
{
    f("restores", type)("parentButton", parentButton)("gemsButton", gemsButton)("adsButton", adsButton);
    f("adsButtonController", adsButtonController)("availabilityManager", availabilityManager);
    f("valueText", valueText)("descriptionText", descriptionText)("gemsCostText", gemsCostText);
    f("OnSelectFeedbacks", OnSelectFeedbacks)("OnDeselectFeedbacks", OnDeselectFeedbacks);
    f("localizedHealthRestoreText", localizedHealthRestoreText);
    f("localizedAmmunitionRestoreText", localizedAmmunitionRestoreText);
    f("healthQuestion", healthQuestion)("ammunitionQuestion", ammunitionQuestion);
}

// Must run before Enable(true), which reads data, and once only, since it adds listeners to the
// buttons.
void MidLevelTabUIControlle::Init(std::shared_ptr<MidLevelData> data)
{
    this->data = data;
    gemsCost = IsHealth() ? data->gemsToRestoreHealth : data->gemsToRestoreAmmunition;
    valueText->SetText(std::to_string(IsHealth() ? data->healthRestoreValue : data->ammunitionRestoreValue) +
                       "%");
    gemsCostText->SetText(std::to_string(gemsCost));
    gemsButton->AddListenerBeforeFeedbacks(this, &MidLevelTabUIControlle::OnGemsButton);
    adsButton->AddListenerBeforeFeedbacks(this, &MidLevelTabUIControlle::OnAdsButton);
    parentButton->AddListenerBeforeFeedbacks(this, [this] { Enable(true); });
    adsButtonController->Init();
}

void MidLevelTabUIControlle::Enable(bool enable)
{
    isSelected = enable;
    if (enable) {
        // Raised first so that the listener can deselect the other tabs before this one plays its
        // feedbacks.
        OnSelect(*this);
        if (IsHealth())
            descriptionText->SetText(localizedHealthRestoreText, {data->healthRestoreValue});
        else
            descriptionText->SetText(localizedAmmunitionRestoreText, {data->ammunitionRestoreValue});
    }
    // The game stands while the offer is open, so the feedbacks can't depend on game time.
    Utils::PlayInRealTime(enable ? OnSelectFeedbacks : OnDeselectFeedbacks);
    availabilityManager->SetAvailable(enable);
    UpdateGemsButton();
    adsButtonController->SetEnabled(enable);
    adsButtonController->UpdateState();
}

void MidLevelTabUIControlle::UpdateGemsButton()
{
    // Checked only when Enable runs; the balance may change later, so OnGemsButton still handles a
    // refusal from TryRestoreWithGems.
    const bool isAffordable = Service<IResourcesService>().HasEnoughGems(gemsCost);
    gemsButton->SetButtonInteractable(isSelected && isAffordable);
}

void MidLevelTabUIControlle::OnGemsButton()
{
    // The countdown must stop before the question appears, or the offer could close while the
    // player is deciding.
    OnRestoreButton();
    const auto restore = [this] {
        if (!data->TryRestoreWithGems(type))
            OnRestoreButtonCanceled();
    };
    Service<IConfirmUIPanelService>().Ask(IsHealth() ? healthQuestion : ammunitionQuestion, {gemsCost},
                                          restore, [this] { OnRestoreButtonCanceled(); });
}

void MidLevelTabUIControlle::OnAdsButton()
{
    OnRestoreButton();
    const auto closed = [this] { OnAdClosed(); };
    const auto rewarded = [this] { data->RestoreByType(type); };
    // A false result cancels the attempt at once; otherwise it is closed that ends the offer, with
    // or without a reward.
    if (!Service<IADsService>().ShowRewardedAD(closed, rewarded, ShowAdMode::FORCE))
        OnRestoreButtonCanceled();
}

} // namespace Tovak
