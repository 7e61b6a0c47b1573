/*
 * Adds experience to the player in two fixed amounts. Each button gets one listener, which asks
 * for the level service at the time of the press, so nothing is kept here between presses.
 */
#include "engine/content/Fields.h"
#include "game/core/ServiceProvider.h"
#include "game/items/progress/IPlayerLevelService.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"

using namespace Engine;

namespace Tovak {

namespace {

// The amounts belong to the button names that content uses, 1k and 10k; change them together.
constexpr int thousandExp = 1000, tenThousandExp = 10000;

// Raises the player's level.
class ExpCheatsUIController : public Component
{
public:
    void Describe(Fields& f) override
    {
        f("add1kExpButton", add1kExpButton)("add10kExpButton", add10kExpButton);
    }
    void OnCreated() override
    {
        add1kExpButton->AddListenerBeforeFeedbacks(
            this, [] { Service<IPlayerLevelService>().AddExp(thousandExp); });
        add10kExpButton->AddListenerBeforeFeedbacks(
            this, [] { Service<IPlayerLevelService>().AddExp(tenThousandExp); });
    }

private:
    Ref<ButtonWithFeedbacks> add1kExpButton, add10kExpButton;
};

const RegisterComponent<ExpCheatsUIController> registration("ExpCheatsUIController");

} // namespace

} // namespace Tovak
