/*
 * Plays the logo on a black background, starts the consent manager meanwhile and goes on to
 * language selection.
 */
#include "game/flow/SplashScreenGameState.h"

#include "engine/log/Log.h"
#include "game/core/ServiceProvider.h"
#include "game/online/OnlineServicesManager.h"
#include "game/ui/screens/start/IMenuUIService.h"

namespace Tovak {

void SplashScreenGameState::OnEnter()
{
    Engine::Log::Info("Enter splash");
    auto& menu = Service<IMenuUIService>();
    menu.EnableBlackBackground(true);
    // The callback uses this object, which must therefore still exist then.
    menu.PlayCompanyLogoSequence([this] { stateMachine.ChangeState(GameStateType::LANGUAGE_SELECTION); });
    OnlineServicesManager::Instance()->InitConsentManager();
}

} // namespace Tovak
