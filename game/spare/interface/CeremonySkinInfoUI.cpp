/*
 * Fills a panel with a skin's common item details and the localized name of its part, in one pass
 * from Init.
 */
#include "game/spare/interface/CeremonySkinInfoUI.h"

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/items/data/SkinData.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<CeremonySkinInfoUI> registration("CeremonySkinInfoUI");
}

void CeremonySkinInfoUI::Init(std::shared_ptr<SkinData> skinData)
{
    this->skinData = std::move(skinData);
    ShowItem(*this->skinData);
    // The parameter is empty after the move.
    partNameText->SetText(this->skinData->GetPartLocalizedString());
}

} // namespace Tovak
