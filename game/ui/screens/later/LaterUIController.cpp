#include "game/ui/screens/later/LaterUIController.h"

#include "engine/content/Fields.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"

namespace Tovak {

void LaterUIController::Describe(Engine::Fields& f)
{
    UIScreenController::Describe(f);
    f("closeButton", closeButton);
}

void LaterUIController::OnStart()
{
    closeButton->AddListenerBeforeFeedbacks(this, &LaterUIController::MoveBackward);
}

} // namespace Tovak
