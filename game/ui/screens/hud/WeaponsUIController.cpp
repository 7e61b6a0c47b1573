#include "game/ui/screens/hud/WeaponsUIController.h"

#include "engine/content/Fields.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Sprite.h"
#include "game/core/ServiceProvider.h"
#include "game/items/data/WeaponData.h"
#include "game/items/inventory/EquipedWeaponSlot.h"
#include "game/items/owned/Weapon.h"
#include "game/items/weapons/LiveWeaponRecord.h"
#include "game/ui/framework/buttons/ButtonKey.h"
#include "game/ui/screens/hud/ButtonPlaces.h"
#include "game/ui/screens/hud/WeaponButtonController.h"

using namespace Engine;

namespace Tovak {

namespace {
const RegisterComponent<WeaponsUIController> registration("WeaponsUIController");
}

void WeaponsUIController::Describe(Fields& f)
{
    f("weaponButtons", weaponButtons)("disabledColor", disabledColor)("emptySprite", emptySprite);
    f("weaponCooldownImage", weaponCooldownImage)("cooldownActive", cooldownActive);
    f("cooldownInactive", cooldownInactive)("attackJoystickHandle", attackJoystickHandle);
    f("attackJoystickBgImage", attackJoystickBgImage);
    f("defaultAttackJoystickBgSprite", defaultAttackJoystickBgSprite);
    f("fistAttackJoystickBgSprite", fistAttackJoystickBgSprite);
}

void WeaponsUIController::Init(Inventory& inventory, const IInGameUIService::WeaponButton& OnWeaponButton,
                               const std::vector<std::shared_ptr<EquipedWeaponSlot>>& slots)
{
    PlaceButtons(slots);
    int digit = 0;
    for (size_t i = 0; i < weaponButtons.size() && i + 1 < slots.size(); ++i) {
        weaponButtons[i]->Init(inventory, slots[i + 1], OnWeaponButton, disabledColor,
                               slots[i + 1]->AllowedType, emptySprite);
        ButtonKey& key = *weaponButtons[i]->Find<ButtonKey>();
        key.SetEnabled(slots[i + 1]->weapon != nullptr);
        if (key.IsEnabled())
            key.SetDigit(++digit);
    }
    for (const auto& slot : slots)
        if (slot->weapon && slot->Record())
            Follow(*slot->Record());
    ShowStick(true);
}

// One weapon alone lies at the right, where it covers least of the fight; what is empty is left of all.
void WeaponsUIController::PlaceButtons(const std::vector<std::shared_ptr<EquipedWeaponSlot>>& slots)
{
    std::vector<Ref<Rect>> order;
    for (const bool isWorn : {false, true})
        for (size_t i = 0; i < weaponButtons.size(); ++i)
            if ((i + 1 < slots.size() && slots[i + 1]->weapon) == isWorn)
                order.emplace_back(weaponButtons[i]->Object().Parent()->Find<Rect>());
    Find<ButtonPlaces>()->Arrange(std::move(order));
}

void WeaponsUIController::Follow(LiveWeaponRecord& record)
{
    record.OnActivated.RemoveAllOf(this);
    record.OnDeactivated.RemoveAllOf(this);
    record.OnActivated.Add(this, [this, &record] { OnWeaponActivated(record); });
    record.OnDeactivated.Add(this, [this, &record] { OnWeaponDeactivated(record); });
}

void WeaponsUIController::OnWeaponActivated(LiveWeaponRecord& record)
{
    activeRecord = record;
    const WeaponData& data = *record.Weapon->WeaponData;
    ShowStick(data.SubType == WeaponSubType::UNARMED);
    OnCooldownUpdated(record.RemainingCooldown());
    record.OnCooldownFinished.RemoveAllOf(this);
    record.OnCooldownRemainingTimeUpdated.RemoveAllOf(this);
    record.OnCooldownFinished.Add(this, &WeaponsUIController::OnCooldownFinished);
    record.OnCooldownRemainingTimeUpdated.Add(this, &WeaponsUIController::OnCooldownUpdated);
    Service<IInGameUIService>().DisplayBottomPopup(data.LocalizedName.Get());
}

void WeaponsUIController::OnWeaponDeactivated(LiveWeaponRecord& record)
{
    record.OnCooldownFinished.RemoveAllOf(this);
    record.OnCooldownRemainingTimeUpdated.RemoveAllOf(this);
    OnCooldownFinished();
}

void WeaponsUIController::OnCooldownUpdated(float remaining)
{
    if (remaining <= 0 || !activeRecord)
        return OnCooldownFinished();
    UpdateWeaponCooldownColor(AttackType::NORMAL, true);
    SetWeaponCooldownImageFill(AttackType::NORMAL, remaining / activeRecord->Weapon->WeaponData->cooldown);
}

void WeaponsUIController::OnCooldownFinished()
{
    UpdateWeaponCooldownColor(AttackType::NORMAL, false);
    SetWeaponCooldownImageFill(AttackType::NORMAL, 1);
}

void WeaponsUIController::UpdateWeaponCooldownColor(AttackType attackType, bool isActive)
{
    if (attackType == AttackType::NORMAL)
        weaponCooldownImage->SetColor(isActive ? cooldownActive : cooldownInactive);
}

void WeaponsUIController::SetWeaponCooldownImageFill(AttackType attackType, float fillPerc)
{
    if (attackType == AttackType::NORMAL)
        weaponCooldownImage->SetFillAmount(fillPerc);
}

void WeaponsUIController::ShowStick(bool isUnarmed)
{
    attackJoystickBgImage->SetSprite(isUnarmed ? fistAttackJoystickBgSprite : defaultAttackJoystickBgSprite);
    attackJoystickHandle->SetActive(!isUnarmed);
}

} // namespace Tovak
