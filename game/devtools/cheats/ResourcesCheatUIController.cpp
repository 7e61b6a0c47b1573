/*
 * Gives currencies and hero experience, one button for each. Content supplies the buttons, the
 * amounts and the experience item, and the listeners set in OnCreated pass them on. Three go to
 * the resources service, while experience goes into an inventory.
 */
#include "engine/content/Fields.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ServiceProvider.h"
#include "game/core/wallet/IResourcesService.h"
#include "game/items/data/ItemData.h"
#include "game/items/inventory/Inventory.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"

using namespace Engine;

namespace Tovak {

namespace {

// Fills the wallet, and gives the hero what he needs to grow.
class ResourcesCheatUIController : public Component
{
public:
    void Describe(Fields& f) override
    {
        f("addDollarsButton", addDollarsButton)("addDiamondsButton", addDiamondsButton);
        f("addTokensButton", addTokensButton)("heroExpButton", heroExpButton)("dollarsAmount", dollarsAmount);
        f("gemsAmount", gemsAmount)("tokensAmount", tokensAmount)("heroExpAmount", heroExpAmount);
        f("heroExpData", heroExpData);
        // The check has to follow the line that describes the field, as it looks at the value. The
        // experience button later uses the item without testing it.
        f.Check(heroExpData != nullptr, "heroExpData", "the name of an item");
    }
    void OnCreated() override
    {
        // Capturing this instead of the number makes a press use the amount the field holds at
        // that time.
        addDollarsButton->AddListenerBeforeFeedbacks(
            this, [this] { Service<IResourcesService>().AddDollars(dollarsAmount); });
        addDiamondsButton->AddListenerBeforeFeedbacks(
            this, [this] { Service<IResourcesService>().AddGems(gemsAmount); });
        addTokensButton->AddListenerBeforeFeedbacks(
            this, [this] { Service<IResourcesService>().AddTokens(tokensAmount); });
        heroExpButton->AddListenerBeforeFeedbacks(this, [this] {
            // Hero experience is an item, not a currency, so the button needs a hero with an
            // Inventory in play.
            Service<IMasterManagerService>().Dazu()->Find<Inventory>()->AddItem(heroExpData, heroExpAmount);
        });
    }

private:
    Ref<ButtonWithFeedbacks> addDollarsButton, addDiamondsButton, addTokensButton, heroExpButton;
    int dollarsAmount = 10000, gemsAmount = 1000, tokensAmount = 100, heroExpAmount = 1000;
    std::shared_ptr<ItemData> heroExpData;
};

const RegisterComponent<ResourcesCheatUIController> registration("ResourcesCheatUIController");

} // namespace

} // namespace Tovak
