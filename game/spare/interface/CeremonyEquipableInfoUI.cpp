/*
 * Fills an info panel from the item passed to Init, which keeps the data first because
 * RefreshValues reads it back from the member.
 */
#include "game/spare/interface/CeremonyEquipableInfoUI.h"

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/items/data/EquipableData.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<CeremonyEquipableInfoUI> registration("CeremonyEquipableInfoUI");
}

void CeremonyEquipableInfoUI::Init(std::shared_ptr<EquipableData> equipableData)
{
    this->equipableData = std::move(equipableData);
    // The parameter hides the member and has been moved from.
    ShowItem(*this->equipableData);
    RefreshValues();
}

void CeremonyEquipableInfoUI::RefreshValues()
{
    ShowBonuses(equipableData->GetBonusRaw(), "0");
    levelText->SetText("LVL1");
}

} // namespace Tovak
