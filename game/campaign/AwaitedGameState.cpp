/*
 * Passes the localized message and the MoveOn callback to the info panel service on entry.
 */
#include "game/campaign/AwaitedGameState.h"

#include "game/core/ServiceProvider.h"
#include "game/ui/framework/popups/IInfoPanelUIService.h"

namespace Tovak {

void AwaitedGameState::OnEnter()
{
    ServiceProvider::GetService<IInfoPanelUIService>().Init(MoveOn, message.Get());
}

} // namespace Tovak
