/*
 * Ties a close button to MoveBackward for the screens derived from it. The button must be set
 * before the start, and a derived class that overrides OnStart has to call this one to keep the
 * tie.
 */
#include "game/ui/framework/navigator/ClosableScreen.h"

#include "engine/content/Fields.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"

namespace Tovak {

void ClosableScreen::Describe(Engine::Fields& f)
{
    UIScreenController::Describe(f);
    f("closeButton", closeButton);
}

void ClosableScreen::OnStart()
{
    closeButton->AddListenerBeforeFeedbacks(this, &ClosableScreen::MoveBackward);
}

} // namespace Tovak
