/*
 * Lists outfit sets and gives the costume or the hat of the chosen one. A row carries its own set,
 * which decides what buttons show when the row is chosen. A press instead searches the database's
 * list by the selected name.
 */
#include "engine/content/Fields.h"
#include "engine/log/Log.h"
#include "game/core/ServiceProvider.h"
#include "game/devtools/cheats/CheatListUIController.h"
#include "game/devtools/cheats/CheatSkinItemUI.h"
#include "game/items/IItemsService.h"
#include "game/items/data/SkinData.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"

using namespace Engine;

namespace Tovak {

namespace {

// The row's class has only a header, so its registration stands here, beside the code that adds
// such rows.
const RegisterComponent<CheatSkinItemUI> row("CheatSkinItemUI");

// All sets of outfits. Their parts are given one by one.
class SkinCheatsUIController : public CheatListUIController
{
public:
    void Describe(Fields& f) override
    {
        CheatListUIController::Describe(f);
        f("costumeButton", costumeButton)("hatButton", hatButton);
    }
    void OnStart() override
    {
        for (const SkinSet& set : All())
            AddRow<CheatSkinItemUI>().Init(set.Name, selectedColor, Selection(), set);
        costumeButton->AddListenerBeforeFeedbacks(this, [this] {
            const SkinSet* const set = ChosenSet();
            // Nothing happens if no set matches the selection or the set has no costume.
            if (set && set->costumeData) {
                Give(set->costumeData, 1);
                Log::Info("Costume found and Added!");
            }
        });
        hatButton->AddListenerBeforeFeedbacks(this, [this] {
            const SkinSet* const set = ChosenSet();
            if (set && set->hatData) {
                Give(set->hatData, 1);
                Log::Info("Hat found and Added!");
            }
        });
    }

protected:
    void OnItemSelected(CheatItemUI& row) override
    {
        CheatListUIController::OnItemSelected(row);
        // The cast holds because OnStart adds rows of this class alone; another row class in this
        // list would break it.
        const SkinSet& set = static_cast<CheatSkinItemUI&>(row).skinSet;
        // A set with a costume but no hat shows the first button and hides the second.
        costumeButton->Object().SetActive(set.costumeData != nullptr);
        hatButton->Object().SetActive(set.hatData != nullptr);
    }

private:
    static const std::vector<SkinSet>& All() { return Service<IItemsService>().SkinsDB().skinSets; }
    const SkinSet* ChosenSet() const
    {
        const auto found = std::find_if(All().begin(), All().end(),
                                        [this](const SkinSet& set) { return IsSelected(set.Name); });
        // The pointer leads into the database's own list, so use it at once and don't keep it.
        return found == All().end() ? nullptr : &*found;
    }

    Ref<ButtonWithFeedbacks> costumeButton, hatButton;
};

const RegisterComponent<SkinCheatsUIController> registration("SkinCheatsUIController");

} // namespace

} // namespace Tovak
