#include "engine/content/Fields.h"
#include "game/core/ServiceProvider.h"
#include "game/devtools/cheats/CheatListUIController.h"
#include "game/items/IItemsService.h"
#include "game/items/skills/SkillData.h"
#include "game/items/skills/SkillDataDatabase.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"

using namespace Engine;

namespace Tovak {

namespace {

// All skills.
class SkillCheatsUIController : public CheatListUIController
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
            AddRow<CheatItemUI>().Init(item->_name, "", selectedColor, Selection());
        okButton->AddListenerBeforeFeedbacks(this, [this] {
            if (const auto item = Chosen(All()))
                Give(item, defaultQuantity);
        });
    }

private:
    static const std::vector<std::shared_ptr<SkillData>>& All()
    {
        return Service<IItemsService>().SkillsDB().skills;
    }

    Ref<ButtonWithFeedbacks> okButton;
    int defaultQuantity = 10000;
};

const RegisterComponent<SkillCheatsUIController> registration("SkillCheatsUIController");

} // namespace

} // namespace Tovak
