/*
 * Shows a weapon's first-level values; Init stores the data before it calls RefreshValues, which
 * reads the member.
 */
#include "game/spare/interface/CeremonyWeaponInfoUI.h"

#include "engine/text/Numbers.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/items/data/WeaponData.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<CeremonyWeaponInfoUI> registration("CeremonyWeaponInfoUI");
}

void CeremonyWeaponInfoUI::Init(std::shared_ptr<WeaponData> weaponData)
{
    this->weaponData = std::move(weaponData);
    ShowItem(*this->weaponData);
    RefreshValues();
}

void CeremonyWeaponInfoUI::RefreshValues()
{
    // The unit is added to the formatted cooldown, so 2 is shown as 2s.
    ShowFirstLevel(*weaponData, Engine::FormatNumber(weaponData->cooldown) + "s");
    levelText->SetText("LVL1");
}

} // namespace Tovak
