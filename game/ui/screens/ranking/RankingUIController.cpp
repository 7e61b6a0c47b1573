#include "game/ui/screens/later/LaterUIController.h"
#include "game/ui/screens/ranking/IRankUIService.h"

namespace Tovak {

namespace {

// The ranking screen, still without its leaderboards.
class RankingUIController : public LaterUIController, public IRankUIService
{
public:
    IUIScreenController& GetController() override { return *this; }
};

const Engine::RegisterComponent<RankingUIController> registration("RankingUIController");

} // namespace

} // namespace Tovak
