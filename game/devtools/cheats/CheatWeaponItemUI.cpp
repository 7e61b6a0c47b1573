/*
 * Fills one weapon row: the shared row setup runs first, then the picture is swapped.
 */
#include "game/devtools/cheats/CheatWeaponItemUI.h"

#include "engine/content/Fields.h"
#include "engine/ui/Image.h"
#include "engine/ui/Sprite.h"

using namespace Engine;

namespace Tovak {

namespace {
const RegisterComponent<CheatWeaponItemUI> registration("CheatWeaponItemUI");
}

void CheatWeaponItemUI::Describe(Fields& f)
{
    CheatItemUI::Describe(f);
    f("typeImage", typeImage);
}

void CheatWeaponItemUI::Init(const std::string& name, Color color, Selected OnItemSelected,
                             std::shared_ptr<Sprite> typeIcon)
{
    // The name stands for both string arguments of Begin, since a weapon has no tag of its own.
    Begin(name, name, color, std::move(OnItemSelected));
    if (typeIcon)
        typeImage->SetSprite(std::move(typeIcon));
}

} // namespace Tovak
