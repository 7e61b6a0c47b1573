/*
 * Builds one row per skill when the component starts, with an empty tag, and gives the chosen
 * skill when the confirm button is pressed.
 */
#include "game/core/ServiceProvider.h"
#include "game/devtools/cheats/ItemCheatsUIController.h"
#include "game/items/IItemsService.h"
#include "game/items/skills/SkillData.h"
#include "game/items/skills/SkillDataDatabase.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"

using namespace Engine;

namespace Tovak {

namespace {

// All skills.
class SkillCheatsUIController : public ItemCheatsUIController
{
public:
    void OnStart() override
    {
        for (const auto& item : All())
            AddRow<CheatItemUI>().Init(item->_name, "", selectedColor, Selection());
        // The selection is matched by name, so of two skills with the same name the one that comes
        // first in the list is given.
        okButton->AddListenerBeforeFeedbacks(this, [this] { GiveChosen(All()); });
    }

private:
    static const std::vector<std::shared_ptr<SkillData>>& All()
    {
        return Service<IItemsService>().SkillsDB().skills;
    }
};

const RegisterComponent<SkillCheatsUIController> registration("SkillCheatsUIController");

} // namespace

} // namespace Tovak
