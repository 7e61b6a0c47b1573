/*
 * Base for lists of cheats: a derived list creates its rows with AddRow and sets them up with the
 * callback from Selection. Clicks then come back to OnItemSelected, and the derived list can ask
 * IsSelected and call Give.
 */
#pragma once

#include "engine/content/Template.h"
#include "game/devtools/cheats/CheatItemUI.h"
#include "game/items/inventory/Inventory.h"

namespace Tovak {

class ButtonWithFeedbacks;

// A list of all items of a kind, of which one can be chosen and given to the hero.
class CheatListUIController : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;

protected:
    // Row has to be a CheatItemUI or derived from it, and the prefab has to carry it. The new row
    // is still blank: the caller sets it up.
    template <class Row> Row& AddRow()
    {
        Row& row = *cheatSlotPrefab->Instantiate(contentListParent.Get()).template Find<Row>();
        items.emplace_back(row);
        return row;
    }
    CheatItemUI::Selected Selection()
    {
        // Holds a plain pointer to this list, so the list has to live as long as its rows can be
        // clicked.
        return [this](CheatItemUI& row) { OnItemSelected(row); };
    }
    virtual void OnItemSelected(CheatItemUI& row);
    // Compares names, not rows, and is false as long as nothing was chosen.
    bool IsSelected(const std::string& name) const { return selectedItem && selectedItem->Name == name; }
    static void Give(std::shared_ptr<ItemData> item, int quantity);

    Engine::Color selectedColor{1, 1, 1, 1};

private:
    Engine::Ref<Engine::SceneObject> contentListParent;
    std::shared_ptr<Engine::Template> cheatSlotPrefab;
    std::vector<Engine::Ref<CheatItemUI>> items;
    Engine::Ref<CheatItemUI> selectedItem;
};

} // namespace Tovak
