#include "game/ui/screens/containers/CeremonyWeaponSlotUI.h"

#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/feedback/SoundFeedback.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/core/ServiceProvider.h"
#include "game/items/data/CurrencyOf.h"
#include "game/items/data/ItemData.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/framework/rewards/IParticlesUIService.h"
#include "game/ui/screens/inventory/IItemInfoService.h"

#include <cmath>

namespace Tovak {

namespace {
const Engine::RegisterComponent<CeremonyWeaponSlotUI> registration("CeremonyWeaponSlotUI");
}

void CeremonyWeaponSlotUI::Describe(Engine::Fields& f)
{
    BaseWeaponSlotUI::Describe(f);
    f("weaponSlotImage", weaponSlotImage)("categoryIconImage", categoryIconImage);
    f("weaponSlotAmountText", weaponSlotAmountText)("weaponSlotButton", weaponSlotButton);
    f("revealFeedbacks", revealFeedbacks);
}

void CeremonyWeaponSlotUI::Init(std::shared_ptr<ItemData> itemData, int amount)
{
    this->itemData = std::move(itemData);
    const std::shared_ptr<Engine::Sprite>& frame = this->itemData->shopSmallFrame;
    slotImage->SetSprite(frame ? frame : slotEmptySprite); // tells the quality
    weaponSlotImage->SetSprite(this->itemData->InventoryIcon);
    weaponSlotAmountText->SetText("x" + std::to_string(amount));
    const std::shared_ptr<Engine::Sprite> category = this->itemData->CategoryIcon();
    categoryIconImage->SetSprite(category);
    categoryIconImage->SetAlpha(category ? 1.0f : 0.0f);
    weaponSlotButton->ClearAllListeners();
    weaponSlotButton->AddListenerAfterFeedbacks(this, &CeremonyWeaponSlotUI::ShowInfo);
}

void CeremonyWeaponSlotUI::ShowInfo()
{
    if (itemData && !itemData->DontShowRewardInfo)
        Service<IItemInfoService>().Init(itemData);
}

void CeremonyWeaponSlotUI::Hide()
{
    if (revealFeedbacks)
        Object().SetLocalScale({0, 0, 1});
}

void CeremonyWeaponSlotUI::Reveal(int semitones)
{
    if (!revealFeedbacks)
        return;
    if (auto* sound = revealFeedbacks->First<Engine::SoundFeedback>())
        sound->pitch = Engine::Vec2(std::exp2(static_cast<float>(semitones) / 12));
    revealFeedbacks->Play();
}

void CeremonyWeaponSlotUI::OnGrantReward()
{
    if (!itemData || !Object().IsActive())
        return;
    if (const auto currency = CurrencyOf(*itemData))
        Service<IParticlesUIService>().TryPlayParticles(*currency, Object(), Object());
}

} // namespace Tovak
