/*
 * Adds the confirm button and the quantity per press to the fields that the base list describes.
 */
#include "game/devtools/cheats/ItemCheatsUIController.h"

#include "engine/content/Fields.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"

namespace Tovak {

void ItemCheatsUIController::Describe(Engine::Fields& f)
{
    CheatListUIController::Describe(f);
    f("okButton", okButton)("defaultQuantity", defaultQuantity);
}

} // namespace Tovak
