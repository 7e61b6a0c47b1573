#include "game/ui/screens/collectables/CollectableUIElement.h"

#include "engine/content/Fields.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Sprite.h"
#include "engine/visual/Material.h"
#include "game/core/ServiceProvider.h"
#include "game/items/IItemsService.h"
#include "game/liveops/collectables/Collectable.h"
#include "game/liveops/collectables/CollectableRecord.h"
#include "game/liveops/shop/CurrencyData.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/framework/rewards/IParticlesUIService.h"

namespace Tovak {

using namespace Engine;

namespace {
const RegisterComponent<CollectableUIElement> registration("CollectableUIElement");
}

void CollectableUIElement::Describe(Fields& f)
{
    f("image", image)("labelText", labelText)("descriptionText", descriptionText)("countText", countText);
    f("completedBg", completedBg)("rewardImage", rewardImage)("rewardAmountText", rewardAmountText);
    f("progressBar", progressBar)("claimButton", claimButton)("grayMaterial", grayMaterial);
}

void CollectableUIElement::OnEnabled()
{
    if (!targetCollectableRecord)
        return;
    Follow(true);
    Refresh();
}

void CollectableUIElement::OnDisabled()
{
    if (targetCollectableRecord)
        Follow(false);
}

void CollectableUIElement::OnDestroyed()
{
    if (targetCollectableRecord)
        targetCollectableRecord->Collectable()->Unload();
}

void CollectableUIElement::Init(std::shared_ptr<CollectableRecord> record)
{
    if (targetCollectableRecord)
        Follow(false);
    targetCollectableRecord = std::move(record);
    Collectable& shown = *targetCollectableRecord->Collectable();
    Object().SetName(shown.GUID);
    labelText->SetText(shown.LocalizedName);
    descriptionText->SetText(shown.LocalizedDescription);
    shown.GetSprite([target = image](std::shared_ptr<Sprite> picture) {
        if (target)
            target->SetSprite(std::move(picture));
    });
    const auto currency = Service<IItemsService>().GetCurrencyData(shown.Currency);
    rewardImage->SetSprite(currency->CurrencySprite);
    rewardAmountText->SetText(std::to_string(shown.RewardAmount));
    rewardAmountText->SetColor(currency->CurrencyColor.Get());
    claimButton->ClearAllListeners();
    claimButton->AddListenerBeforeFeedbacks(this, &CollectableUIElement::OnClaimButton);
    if (IsActiveAndEnabled())
        OnEnabled();
}

void CollectableUIElement::Follow(bool follow)
{
    CollectableRecord& record = *targetCollectableRecord;
    record.OnCompleted.RemoveAllOf(this);
    record.OnClaimed.RemoveAllOf(this);
    record.OnStatUpdated.RemoveAllOf(this);
    if (!follow)
        return;
    record.OnCompleted.Add(this, &CollectableUIElement::Refresh);
    record.OnClaimed.Add(this, &CollectableUIElement::Refresh);
    record.OnStatUpdated.Add(this, &CollectableUIElement::ShowProgress);
}

void CollectableUIElement::Refresh()
{
    const bool isClaimed = targetCollectableRecord->IsClaimed();
    const bool isCompleted = isClaimed || targetCollectableRecord->IsCompleted();
    progressBar->Object().SetActive(!isCompleted);
    completedBg->SetActive(isClaimed);
    claimButton->Object().SetActive(isCompleted && !isClaimed);
    rewardImage->Object().SetActive(!isClaimed);
    rewardAmountText->Object().SetActive(!isClaimed);
    image->SetMaterial(isCompleted ? nullptr : grayMaterial);
    ShowProgress();
}

void CollectableUIElement::ShowProgress()
{
    uint32_t count = 0, required = 0;
    targetCollectableRecord->TryGetCountAndRequiredCountOfPrimaryStat(count, required);
    countText->SetText(std::to_string(count) + "/" + std::to_string(required));
    progressBar->SetValue(required == 0 ? 0 : static_cast<float>(count) / static_cast<float>(required));
}

void CollectableUIElement::OnClaimButton()
{
    if (targetCollectableRecord->IsClaimed())
        return; // a second tap
    Service<IParticlesUIService>().TryPlayParticles(targetCollectableRecord->Collectable()->Currency,
                                                    rewardImage->Object(), Object());
    targetCollectableRecord->ClaimReward();
}

} // namespace Tovak
