#pragma once

#include "engine/scene/Component.h"
#include "game/ui/screens/inventory/InventoryTabs.h"

#include <vector>

namespace Engine {
class Material;
}

namespace Tovak {

class ButtonWithFeedbacks;
class InventoryUIController;

// The inventory's tabs, the order of its grid, and which of its two views is shown.
class InventoryScreenUIController : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnStart() override;

    void Init(InventoryUIController& inventoryController);
    void SwitchInventoryView(bool isInventory);
    void ActivateFilterButtons(UI::InventoryTabs tab);

private:
    void TabSelected(UI::InventoryTabs tab); // the active one again: everything
    void switchDescendingOrder(bool descending);
    void ActivateUpDownButtons(bool descending);
    void ShowActive(ButtonWithFeedbacks& button, bool active);

    Engine::Ref<InventoryUIController> inventoryUIController;
    std::vector<Engine::Ref<ButtonWithFeedbacks>> tabButtons; // in the order of the tabs
    Engine::Ref<ButtonWithFeedbacks> UpButton, DownButton;
    std::shared_ptr<Engine::Material> ButtonDisabledMaterial;
    std::vector<Engine::Ref<Engine::SceneObject>> inventoryParts, conversionParts; // of one view only
};

} // namespace Tovak
