/*
 * Announces the idle state and takes the player back to the screen kept on the blackboard, if any.
 */
#include "game/multiplayer/session/states/IdleMultiplayerState.h"

#include "game/ui/framework/navigator/IUIScreenController.h"

namespace Tovak {

void IdleMultiplayerState::OnEnter()
{
    using Screen = Engine::Ref<IUIScreenController>;
    Announce(MultiplayerStateType::IDLE);
    if (const auto before = stateMachine.GetBlackboardValue<Screen>(Constants::ENTER_SEARCHING_UI_SCREEN)) {
        // Emptied so that a later entry does not return there again.
        stateMachine.SetBlackBoardValue(Constants::ENTER_SEARCHING_UI_SCREEN, Screen());
        Screens().ReturnTo(*before);
    }
}

} // namespace Tovak
