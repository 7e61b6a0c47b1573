#include "engine/content/Fields.h"
#include "game/core/ServiceProvider.h"
#include "game/devtools/cheats/CheatListUIController.h"
#include "game/items/IItemsService.h"
#include "game/items/data/EquipableData.h"
#include "game/items/data/EquipableDataDatabase.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"

using namespace Engine;

namespace Tovak {

namespace {

std::string TagOf(EquipableType type)
{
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
class EquipableCheatsUIController : public CheatListUIController
{
public:
    void Describe(Fields& f) override
    {
        CheatListUIController::Describe(f);
        f("okButton", okButton)("defaultQuantity", defaultQuantity);
    }
    void OnStart() override
    {
        for (const auto& item : All())
            AddRow<CheatItemUI>().Init(item->_name, TagOf(item->EquipableType), selectedColor, Selection());
        okButton->AddListenerBeforeFeedbacks(this, [this] {
            if (const auto item = Chosen(All()))
                Give(item, defaultQuantity);
        });
    }

private:
    static const std::vector<std::shared_ptr<EquipableData>>& All()
    {
        return Service<IItemsService>().EquipablesDB().equipables;
    }

    Ref<ButtonWithFeedbacks> okButton;
    int defaultQuantity = 10000;
};

const RegisterComponent<EquipableCheatsUIController> registration("EquipableCheatsUIController");

} // namespace

} // namespace Tovak
