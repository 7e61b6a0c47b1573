#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/screens/later/LaterUIController.h"
#include "game/ui/screens/matchmaking/IMultiplayerSearchingUIService.h"

namespace Tovak {

namespace {

// The searching screen, still without its clock.
class MultiplayerSearchingUIController : public LaterUIController, public IMultiplayerSearchingUIService
{
public:
    IUIScreenController& GetController() override { return *this; }
    void Setup(std::function<void()> OnCancel) override
    {
        closeButton->AddListenerBeforeFeedbacks(this, std::move(OnCancel));
    }
};

const Engine::RegisterComponent<MultiplayerSearchingUIController>
    registration("MultiplayerSearchingUIController");

} // namespace

} // namespace Tovak
