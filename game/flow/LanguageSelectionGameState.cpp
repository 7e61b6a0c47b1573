/*
 * Decides at the start whether the player must choose a language, and goes on to the consent state
 * either way.
 */
#include "game/flow/LanguageSelectionGameState.h"

#include "engine/settings/Settings.h"
#include "engine/text/Localization.h"
#include "game/core/ServiceProvider.h"
#include "game/ui/screens/popups/ILanguageUIService.h"

namespace Tovak {

void LanguageSelectionGameState::OnEnter()
{
    if (Engine::Settings::GetInt("has_selected_loca") == 1) {
        // A language that is gone leaves the current one.
        Engine::Localization::Select(Engine::Settings::GetText("selected-locale-custom"));
        return stateMachine.ChangeState(GameStateType::CONSENT);
    }
    // The pop-up gets its way onward before it is enabled, so an answer finds the callback in
    // place.
    auto& language = Service<ILanguageUIService>();
    language.Setup([this] { stateMachine.ChangeState(GameStateType::CONSENT); });
    language.Enable(true);
}

} // namespace Tovak
