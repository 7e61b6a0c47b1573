/*
 * Goes straight on to the main menu if consent is already known, after announcing it; otherwise
 * the menu waits for the request's callback.
 */
#include "game/flow/ConsentGameState.h"

#include "engine/log/Log.h"
#include "game/online/OnlineServicesManager.h"

namespace Tovak {

void ConsentGameState::OnEnter()
{
    Engine::Log::Info("Consent enter!");
    IConsentManager& consent = *OnlineServicesManager::Instance()->ConsentManager();
    const bool isKnown = consent.HasConsent();
    // Written before the request, so it records that the player had to be asked, even after he has
    // answered.
    stateMachine.SetBlackBoardValue(REQUIRED_CONSENT, !isKnown);
    if (!isKnown)
        return consent.RequestConsent([this] { stateMachine.ChangeState(GameStateType::MAIN_MENU); });
    consent.InvokeConsentChangedEvent();
    stateMachine.ChangeState(GameStateType::MAIN_MENU);
}

} // namespace Tovak
