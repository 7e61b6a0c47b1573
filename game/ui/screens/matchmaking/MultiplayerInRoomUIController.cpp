#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/screens/later/LaterUIController.h"
#include "game/ui/screens/matchmaking/IMultiplayerInRoomUIService.h"

namespace Tovak {

namespace {

// The room screen, still without the players' cards.
class MultiplayerInRoomUIController : public LaterUIController, public IMultiplayerInRoomUIService
{
public:
    IUIScreenController& GetController() override { return *this; }
    void Setup(std::function<void()> onCloseButton) override
    {
        closeButton->AddListenerBeforeFeedbacks(this, std::move(onCloseButton));
    }
};

const Engine::RegisterComponent<MultiplayerInRoomUIController> registration("MultiplayerInRoomUIController");

} // namespace

} // namespace Tovak
