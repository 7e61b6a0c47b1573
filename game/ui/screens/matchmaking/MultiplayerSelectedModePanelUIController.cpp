/*
 * Shows the chosen mode's name, description, picture and the player's rank points, and passes a
 * tap on the fight button to an outside handler. SetSelectedGameMode stores the mode and fills the
 * panel; OnFightButton later hands that same stored mode to the handler given in Setup. Both the
 * mode and the handler may be absent, and a tap then does nothing.
 */
#include "game/ui/screens/matchmaking/MultiplayerSelectedModePanelUIController.h"

#include "engine/content/Fields.h"
#include "engine/ui/Image.h"
#include "game/core/ServiceProvider.h"
#include "game/multiplayer/rules/GameModeConfig.h"
#include "game/multiplayer/search/IRankService.h"
#include "game/multiplayer/search/RankData.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/screens/matchmaking/RankPoints.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<MultiplayerSelectedModePanelUIController>
    registration("MultiplayerSelectedModePanelUIController");
}

void MultiplayerSelectedModePanelUIController::Describe(Engine::Fields& f)
{
    f("labelText", labelText)("descriptionText", descriptionText)("rankText", rankText);
    f("image", image)("fightButton", fightButton);
}

void MultiplayerSelectedModePanelUIController::OnCreated()
{
    fightButton->AddListenerAfterFeedbacks(this, &MultiplayerSelectedModePanelUIController::OnFightButton);
}

void MultiplayerSelectedModePanelUIController::SetSelectedGameMode(
    std::shared_ptr<GameModeConfig> gameModeConfig)
{
    currentGameModeConfig = std::move(gameModeConfig);
    const bool isChosen = currentGameModeConfig != nullptr;
    Object().SetActive(isChosen);
    fightButton->SetButtonInteractable(isChosen);
    // With no mode the panel is hidden and its button is off, so the old texts and sprite may
    // stay; going on would dereference null.
    if (!isChosen)
        return;
    labelText->SetText(currentGameModeConfig->GetLocalizedNameExtended());
    descriptionText->SetText(currentGameModeConfig->GetLocalizedDescription());
    image->SetSprite(currentGameModeConfig->SelectedSprite);
    // GetRankData may return null, which counts as 0 points and shows a dash; 1250 points show as
    // 1250.
    const RankData* rank = Service<IRankService>().GetRankData(currentGameModeConfig->RankName);
    ShowRankPoints(*rankText, rank ? rank->CurrentPlayerEntry().Value : 0);
}

void MultiplayerSelectedModePanelUIController::OnFightButton()
{
    if (currentGameModeConfig && OnFightButtonExternalHandler)
        OnFightButtonExternalHandler(currentGameModeConfig);
}

} // namespace Tovak
