/*
 * Builds one row per accessory when the component starts, and gives the chosen one when the
 * confirm button is pressed. Rows and press both read All(), and the name alone links a row to its
 * item.
 */
#include "game/core/ServiceProvider.h"
#include "game/devtools/cheats/ItemCheatsUIController.h"
#include "game/items/IItemsService.h"
#include "game/items/data/EquipableData.h"
#include "game/items/data/EquipableDataDatabase.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"

using namespace Engine;

namespace Tovak {

namespace {

std::string TagOf(EquipableType type)
{
    // A type without a case gets an empty tag, so its row is still built.
    switch (type) {
    case EquipableType::COLLAR:
        return "(C)";
    case EquipableType::TOY:
        return "(T)";
    case EquipableType::TREAT:
        return "(TR)";
    case EquipableType::GROOMING:
        return "(G)";
    default:
        return "";
    }
}

// All accessories.
class EquipableCheatsUIController : public ItemCheatsUIController
{
public:
    void OnStart() override
    {
        for (const auto& item : All())
            AddRow<CheatItemUI>().Init(item->_name, TagOf(item->EquipableType), selectedColor, Selection());
        // The list is fetched again at the press; GiveChosen does nothing if no name in it is
        // selected.
        okButton->AddListenerBeforeFeedbacks(this, [this] { GiveChosen(All()); });
    }

private:
    static const std::vector<std::shared_ptr<EquipableData>>& All()
    {
        return Service<IItemsService>().EquipablesDB().equipables;
    }
};

const RegisterComponent<EquipableCheatsUIController> registration("EquipableCheatsUIController");

} // namespace

} // namespace Tovak
