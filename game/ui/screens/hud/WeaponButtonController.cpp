#include "game/ui/screens/hud/WeaponButtonController.h"

#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/log/Log.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Sprite.h"
#include "game/items/data/WeaponData.h"
#include "game/items/inventory/EquipedWeaponSlot.h"
#include "game/items/owned/Weapon.h"
#include "game/items/weapons/IBulletManager.h"
#include "game/items/weapons/LiveWeaponRecord.h"
#include "game/ui/framework/Show.h"

using namespace Engine;

namespace Tovak {

namespace {
const RegisterComponent<WeaponButtonController> registration("WeaponButtonController");
}

void WeaponButtonController::Describe(Fields& f)
{
    f("disc", disc)("OnSelected", OnSelected)("OnDeselected", OnDeselected)("OnEmpty", OnEmpty);
    f("selectedScale", selectedScale);
    f("activeImage", activeImage)("emptyMagazineImage", emptyMagazineImage)("reloadImage", reloadImage);
    f("magazineImage", magazineImage)("magazineSprites", magazineSprites)("enabledColor", enabledColor);
    f.Check(!magazineSprites.empty(), "magazineSprites", "a picture for no magazine, for one, and so on");
}

void WeaponButtonController::Init(Inventory& /*inventory*/, std::shared_ptr<EquipedWeaponSlot> newSlot,
                                  IInGameUIService::WeaponButton activate, Color newDisabledColor,
                                  WeaponSubType subType, std::shared_ptr<Sprite> emptySprite)
{
    image = Find<Image>();
    slot = std::move(newSlot);
    disabledColor = newDisabledColor;
    ActivateWeapon = nullptr;
    Button& button = *Find<Button>();
    button.Clicked.RemoveAllOf(this);
    Deselect(false);
    Follow(slot && slot->weapon ? slot->Record() : nullptr);
    if (!slot)
        return Log::Error("Failed to link weapon button to weapon slot!");
    if (!slot->weapon)
        return SetEmpty(std::move(emptySprite));

    Show(disc, true);
    image->SetSprite(slot->weapon->WeaponData->icon);
    SubType = subType;
    ActivateWeapon = std::move(activate);
    button.Clicked.Add(this, &WeaponButtonController::OnClickHandler);
    ShowState();
}

// Buttons are bound again and again, to the same weapon or to another.
void WeaponButtonController::Follow(LiveWeaponRecord* next)
{
    if (record) {
        record->OnActivated.RemoveAllOf(this);
        record->OnDeactivated.RemoveAllOf(this);
        record->OnReloadFinished.RemoveAllOf(this);
    }
    if (bullets) {
        bullets->OnTotalBulletsUpdated().RemoveAllOf(this);
        bullets->OnMagsCountUpdated().RemoveAllOf(this);
    }
    record = next;
    bullets = next ? next->BulletManager().get() : nullptr;
    if (next) {
        next->OnActivated.Add(this, [this] { Select(true); });
        next->OnDeactivated.Add(this, [this] {
            Deselect(true);
            TellIfEmpty();
        });
        next->OnReloadFinished.Add(this, [this] { ShowState(); });
    }
    if (bullets) {
        bullets->OnTotalBulletsUpdated().Add(this, &WeaponButtonController::OnTotalBulletsUpdated);
        bullets->OnMagsCountUpdated().Add(this, &WeaponButtonController::UpdateMagazineSprite);
    }
}

void WeaponButtonController::ShowState()
{
    if (!bullets) { // never used up
        reloadImage->Object().SetActive(false);
        EnableMagazineImages(false);
        return SetAvailable(true);
    }
    OnTotalBulletsUpdated(bullets->TotalBulletCount());
    const int size = std::max(1, bullets->MagSize());
    UpdateMagazineSprite((bullets->BulletCount() + size - 1) / size);
}

void WeaponButtonController::OnTotalBulletsUpdated(int total)
{
    SetAvailable(total > 0);
    const bool isReloadDue = total > 0 && bullets->ActiveMagCount() == 0;
    reloadImage->Object().SetActive(isReloadDue);
    EnableMagazineImages(!isReloadDue);
}

void WeaponButtonController::Select(bool playFeedbacks)
{
    if (playFeedbacks && OnSelected)
        OnSelected->Play();
    else
        Object().SetLocalScale(Vec3(selectedScale));
    activeImage->Object().SetActive(true);
}

void WeaponButtonController::Deselect(bool playFeedbacks)
{
    if (playFeedbacks && OnDeselected)
        OnDeselected->Play();
    else
        Object().SetLocalScale(Vec3(1));
    activeImage->Object().SetActive(false);
}

void WeaponButtonController::SetEmpty(std::shared_ptr<Sprite> emptySprite)
{
    Show(disc, false);
    image->SetSprite(std::move(emptySprite));
    image->SetColor(enabledColor);
    reloadImage->Object().SetActive(false);
    EnableMagazineImages(false);
    SubType = WeaponSubType::NONE;
}

void WeaponButtonController::SetAvailable(bool available)
{
    image->SetColor(available ? enabledColor : disabledColor);
}

void WeaponButtonController::EnableMagazineImages(bool enable)
{
    emptyMagazineImage->Object().SetActive(enable);
    magazineImage->Object().SetActive(enable);
}

void WeaponButtonController::UpdateMagazineSprite(int count)
{
    const int last = static_cast<int>(magazineSprites.size()) - 1;
    magazineImage->SetSprite(magazineSprites[static_cast<size_t>(std::clamp(count, 0, last))]);
    magazineImage->SetColor({1, 1, 1, count > 0 ? 1.0f : 0.0f});
}

void WeaponButtonController::OnClickHandler()
{
    if (!record)
        return;
    ActivateWeapon(*slot);
    TellIfEmpty();
}

// Why it isn't taken, or was just put away.
void WeaponButtonController::TellIfEmpty()
{
    if (OnEmpty && !record->CanBeUsed())
        OnEmpty->Play();
}

} // namespace Tovak
