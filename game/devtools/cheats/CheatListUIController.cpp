/*
 * Keeps the choice within a cheat list and puts items into the hero's inventory. A click on a row
 * arrives in OnItemSelected, which moves the highlight.
 */
#include "game/devtools/cheats/CheatListUIController.h"

#include "engine/content/Fields.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ServiceProvider.h"

namespace Tovak {

void CheatListUIController::Describe(Engine::Fields& f)
{
    f("contentListParent", contentListParent)("cheatSlotPrefab", cheatSlotPrefab);
    f("selectedColor", selectedColor);
}

void CheatListUIController::OnItemSelected(CheatItemUI& row)
{
    // Clears every row first, the clicked one too, so that exactly one is highlighted afterwards.
    for (const auto& item : items)
        item->DeselectItem();
    selectedItem = row;
    row.SelectItem();
}

void CheatListUIController::Give(std::shared_ptr<ItemData> item, int quantity)
{
    // Expects a hero that has an Inventory.
    Service<IMasterManagerService>().Dazu()->Find<Inventory>()->AddItem(std::move(item), quantity);
}

} // namespace Tovak
