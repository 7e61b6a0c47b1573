/*
 * Shows the details of one upgrade level and lets the player buy it. Init fills in the texts and
 * sprites and listens to the upgrade; ShowState then sets whatever depends on whether the level is
 * locked, offered or owned. A click leads to OnLevelButton, which asks the upgrade to level up,
 * and the upgrade's OnLeveled event brings the panel back to ShowState.
 */
#include "game/ui/screens/upgrades/UpgradeSidePanelUIController.h"

#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/core/ServiceProvider.h"
#include "game/items/progress/IUpgradesService.h"
#include "game/items/progress/UpgradeData.h"
#include "game/ui/framework/Utils.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"

namespace Tovak {

using namespace Engine;

namespace {

const RegisterComponent<UpgradeSidePanelUIController> registration("UpgradeSidePanelUIController");

UpgradeStateType StateOf(const UpgradeData& upgrade, int level)
{
    return upgrade.GetState(level, Service<IUpgradesService>().GetAllUpgrades());
}

} // namespace

void UpgradeSidePanelUIController::Describe(Fields& f)
{
    f("backgroundImage", backgroundImage)("iconImage", iconImage)("labelText", labelText);
    f("levelText", levelText)("valueText", valueText)("descriptionText", descriptionText);
    f("costText", costText)("levelButton", levelButton)("localizedLevelText", localizedLevelText);
    f("panelActiveFeedbacks", panelActiveFeedbacks)("panelInactiveFeedbacks", panelInactiveFeedbacks);
    f("boughtFeedbacks", boughtFeedbacks)("boughtSign", boughtSign);
}

void UpgradeSidePanelUIController::Init(std::shared_ptr<UpgradeData> upgradeData, int targetLevel)
{
    // The panel follows one upgrade at a time. Without this, an upgrade shown before would go on
    // calling it, and choosing another level of the same upgrade would add the listener a second
    // time.
    if (currentData)
        currentData->OnLeveled.Remove(this, &UpgradeSidePanelUIController::OnLeveled);
    currentData = std::move(upgradeData);
    currentTargetLevel = targetLevel;
    currentData->OnLeveled.Add(this, &UpgradeSidePanelUIController::OnLeveled);

    backgroundImage->SetSprite(currentData->GetPanelSprite(targetLevel));
    iconImage->SetSprite(currentData->GetIconSprite(targetLevel));
    labelText->SetText(currentData->GetLocalizedLabel(targetLevel));
    // Level 1 has its price at index 0; at() throws for a level without requirements.
    costText->SetText(
        std::to_string(currentData->UnlockRequirments.at(static_cast<size_t>(targetLevel - 1)).Dollars));
    descriptionText->SetText(currentData->GetDescriptionText(targetLevel));
    // Upgrades of other listing types show neither level nor value, though both texts are still
    // set below.
    const bool isSolo = currentData->ListingType == ListingType::SOLO;
    levelText->Object().SetActive(isSolo);
    valueText->Object().SetActive(isSolo);
    levelText->SetText(localizedLevelText, {targetLevel});
    valueText->SetText(currentData->GetValueText(targetLevel, true));

    levelButton->ClearAllListeners();
    levelButton->AddListenerAfterFeedbacks(this, &UpgradeSidePanelUIController::OnLevelButton);
    ShowState();
}

void UpgradeSidePanelUIController::ShowState()
{
    const UpgradeStateType state = StateOf(*currentData, currentTargetLevel);
    // When only the dollars are missing, the button stays visible but can't be pressed, and the
    // panel still counts as active. A locked level has the same dead button with the inactive
    // feedbacks; an owned one shows the sign instead.
    levelButton->SetButtonInteractable(state == UpgradeStateType::CAN_UNLOCK);
    levelButton->Object().SetActive(state != UpgradeStateType::UNLOCKED);
    boughtSign->SetActive(state == UpgradeStateType::UNLOCKED);
    Utils::PlayInRealTime(state == UpgradeStateType::LOCKED ? panelInactiveFeedbacks : panelActiveFeedbacks);
}

void UpgradeSidePanelUIController::OnLevelButton()
{
    // The state is asked for again, because the button was last set in ShowState and this runs
    // only after the click's feedbacks. The bought feedbacks play only if LevelUpgrade reports
    // success.
    if (StateOf(*currentData, currentTargetLevel) == UpgradeStateType::CAN_UNLOCK &&
        currentData->LevelUpgrade(true))
        Utils::PlayInRealTime(boughtFeedbacks);
}

void UpgradeSidePanelUIController::OnLeveled()
{
    ShowState();
}

} // namespace Tovak
