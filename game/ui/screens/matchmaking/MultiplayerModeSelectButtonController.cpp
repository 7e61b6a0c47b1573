#include "game/ui/screens/matchmaking/MultiplayerModeSelectButtonController.h"

#include "engine/content/Fields.h"
#include "engine/ui/Image.h"
#include "game/core/ServiceProvider.h"
#include "game/multiplayer/rules/GameModeConfig.h"
#include "game/multiplayer/search/IRankService.h"
#include "game/multiplayer/search/RankData.h"
#include "game/ui/framework/Show.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/framework/layout/AvailabilityManager.h"
#include "game/ui/screens/matchmaking/RankPoints.h"

using namespace Engine;

namespace Tovak {

namespace {
const RegisterComponent<MultiplayerModeSelectButtonController>
    registration("MultiplayerModeSelectButtonController");
}

void MultiplayerModeSelectButtonController::Describe(Fields& f)
{
    f("active", active)("modeConfig", modeConfig)("label", label)("rankText", rankText)("picture", picture);
    f("activeImage", activeImage)("disabledImage", disabledImage);
    f("availabilityManager", availabilityManager)("button", button);
}

void MultiplayerModeSelectButtonController::OnEnabled()
{
    auto* ranks = ServiceProvider::FindService<IRankService>();
    if (!ranks || !modeConfig)
        return;
    if (active)
        label->SetText(modeConfig->GetLocalizedNameExtended()); // the language may have changed
    const RankData* data = ranks->GetRankData(modeConfig->RankName);
    ShowRankPoints(*rankText, data ? data->CurrentPlayerEntry().Value : 0);
    if (data)
        ranks->OnCurrentPlayerRankEntryUpdated().Add(this,
                                                     &MultiplayerModeSelectButtonController::OnRankUpdated);
}

void MultiplayerModeSelectButtonController::OnDisabled()
{
    if (auto* ranks = ServiceProvider::FindService<IRankService>())
        ranks->OnCurrentPlayerRankEntryUpdated().Remove(
            this, &MultiplayerModeSelectButtonController::OnRankUpdated);
}

void MultiplayerModeSelectButtonController::OnRankUpdated(RankName rankName, const RankEntryData& entry)
{
    if (rankName == modeConfig->RankName)
        ShowRankPoints(*rankText, entry.Value);
}

void MultiplayerModeSelectButtonController::Setup(OnMode OnSelectMode)
{
    if (!button)
        button = Find<ButtonWithFeedbacks>();
    OnSelectedExternal = std::move(OnSelectMode);
    SetActive(false);
    const bool isOffered = modeConfig && active;
    Show(disabledImage, !isOffered);
    availabilityManager->SetAvailable(isOffered);
    button->SetButtonInteractable(isOffered);
    if (!isOffered)
        return;
    if (picture)
        picture->SetSprite(modeConfig->ButtonSelectionSprite);
    button->AddListenerAfterFeedbacks(this, &MultiplayerModeSelectButtonController::OnButton);
}

void MultiplayerModeSelectButtonController::OnButton()
{
    if (!modeConfig)
        return;
    OnSelectedExternal(modeConfig);
    SetActive(true);
}

bool MultiplayerModeSelectButtonController::ManualSelect(const OnMode& OnGameModeSelected)
{
    if (!active || !modeConfig)
        return false;
    OnButton();
    if (OnGameModeSelected)
        OnGameModeSelected(modeConfig);
    return true;
}

void MultiplayerModeSelectButtonController::SetActive(bool active)
{
    Show(activeImage, active);
}

} // namespace Tovak
