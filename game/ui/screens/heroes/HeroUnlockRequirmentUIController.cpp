/*
 * Shows an unlock requirement as coloured text with an optional picture, all taken from the
 * description that the requirement gives of itself.
 */
#include "game/ui/screens/heroes/HeroUnlockRequirmentUIController.h"

#include "engine/content/Fields.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/items/data/UnlockRequirement.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<HeroUnlockRequirmentUIController>
    registration("HeroUnlockRequirmentUIController");
}

void HeroUnlockRequirmentUIController::Describe(Engine::Fields& f)
{
    f("requirementText", requirementText)("image", image);
}

void HeroUnlockRequirmentUIController::Init(const UnlockRequirement* requirement)
{
    // Without a requirement the previous text and picture stay as they were.
    if (!requirement)
        return;
    const UnlockRequirement::Shown shown = requirement->GetLocalizedDescription();
    requirementText->SetText(shown.Text);
    requirementText->SetColor(shown.TextColor.Get());
    // A requirement without a sprite hides the image instead of leaving an empty one.
    image->Object().SetActive(shown.Sprite != nullptr);
    image->SetSprite(shown.Sprite);
}

} // namespace Tovak
