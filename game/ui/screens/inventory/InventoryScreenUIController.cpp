/*
 * Turns taps on the tab and order buttons into calls on the inventory's controller, and dims the
 * buttons that aren't in effect. Init has to supply that controller before a tap or
 * SwitchInventoryView uses it. A tap on an order button redraws the pair here at once, while
 * TabSelected only passes the choice on and leaves the drawing to ActivateFilterButtons.
 */
#include "game/ui/screens/inventory/InventoryScreenUIController.h"

#include "engine/content/Fields.h"
#include "engine/ui/Image.h"
#include "engine/visual/Material.h"
#include "game/ui/framework/Show.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/screens/inventory/InventoryUIController.h"

namespace Tovak {

using UI::InventoryTabs;

namespace {
const Engine::RegisterComponent<InventoryScreenUIController> registration("InventoryScreenUIController");
}

void InventoryScreenUIController::Describe(Engine::Fields& f)
{
    f("tabButtons", tabButtons)("UpButton", UpButton)("DownButton", DownButton);
    f("ButtonDisabledMaterial", ButtonDisabledMaterial);
    f("inventoryParts", inventoryParts)("conversionParts", conversionParts);
}

void InventoryScreenUIController::OnStart()
{
    // The index is cast straight to the tab, so a list in another order would select the wrong
    // ones. Each listener keeps its own copy of its tab.
    for (size_t i = 0; i < tabButtons.size(); ++i)
        tabButtons[i]->AddListenerBeforeFeedbacks(
            this, [this, tab = static_cast<InventoryTabs>(i)] { TabSelected(tab); });
    UpButton->AddListenerBeforeFeedbacks(this, [this] { switchDescendingOrder(true); });
    DownButton->AddListenerBeforeFeedbacks(this, [this] { switchDescendingOrder(false); });
}

void InventoryScreenUIController::Init(InventoryUIController& inventoryController)
{
    inventoryUIController = inventoryController;
    ActivateFilterButtons(inventoryController.SelectedTab());
    ActivateUpDownButtons(inventoryController.IsSortedDescending());
}

void InventoryScreenUIController::SwitchInventoryView(bool isInventory)
{
    for (const auto& part : inventoryParts)
        Show(part, isInventory);
    for (const auto& part : conversionParts)
        Show(part, !isInventory);
    // Changing the view drops the filter, so a tab chosen in one view doesn't carry over to the
    // other.
    inventoryUIController->SelectTab(InventoryTabs::None);
    ActivateUpDownButtons(inventoryUIController->IsSortedDescending());
}

void InventoryScreenUIController::TabSelected(InventoryTabs tab)
{
    // With Weapons selected, tapping Weapons gives None, while tapping Skills gives Skills.
    inventoryUIController->SelectTab(tab == inventoryUIController->SelectedTab() ? InventoryTabs::None : tab);
}

void InventoryScreenUIController::switchDescendingOrder(bool descending)
{
    ActivateUpDownButtons(descending);
    inventoryUIController->ChangeSortingOrder(descending);
}

void InventoryScreenUIController::ActivateFilterButtons(InventoryTabs tab)
{
    // A tab whose value matches no index leaves all the buttons dimmed.
    for (size_t i = 0; i < tabButtons.size(); ++i)
        ShowActive(*tabButtons[i], static_cast<InventoryTabs>(i) == tab);
}

void InventoryScreenUIController::ActivateUpDownButtons(bool descending)
{
    ShowActive(*UpButton, descending);
    ShowActive(*DownButton, !descending);
}

// Changes only the looks. A dimmed button must still take taps, since that is how another tab or
// order is chosen. Find has to give an Image, because the result is dereferenced at once.
void InventoryScreenUIController::ShowActive(ButtonWithFeedbacks& button, bool active)
{
    auto& image = *button.Find<Engine::Image>();
    image.SetAlpha(active ? 1 : 0.5f);
    image.SetMaterial(active ? nullptr : ButtonDisabledMaterial);
}

} // namespace Tovak
