/*
 * Ties the empty-slot sprite and the image to their content names, for slot widgets to share.
 */
#include "game/ui/screens/inventory/BaseWeaponSlotUI.h"

#include "engine/content/Fields.h"
#include "engine/ui/Image.h"
#include "engine/ui/Sprite.h"

namespace Tovak {

void BaseWeaponSlotUI::Describe(Engine::Fields& f)
{
    f("slotEmptySprite", slotEmptySprite)("slotImage", slotImage);
}

} // namespace Tovak
