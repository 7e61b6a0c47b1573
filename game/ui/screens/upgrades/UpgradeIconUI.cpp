/*
 * Draws one level of an upgrade as an icon that can be clicked. Init binds the upgrade, the level
 * and the callback, and has to come before the other calls, which use them without a test. Refresh
 * asks the upgrade for its state and sets the look from it, while the selection mark is kept apart
 * and changes only in Init, Select and DeselectExcept.
 */
#include "game/ui/screens/upgrades/UpgradeIconUI.h"

#include "engine/content/Fields.h"
#include "engine/ui/Image.h"
#include "engine/ui/Sprite.h"
#include "engine/visual/Material.h"
#include "game/core/ServiceProvider.h"
#include "game/items/progress/IUpgradesService.h"
#include "game/items/progress/UpgradeData.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"

namespace Tovak {

using namespace Engine;

namespace {
const RegisterComponent<UpgradeIconUI> registration("UpgradeIconUI");
}

void UpgradeIconUI::Describe(Fields& f)
{
    f("iconImage", iconImage)("iconActiveImage", iconActiveImage)("iconPlusImage", iconPlusImage);
    f("ownedImage", ownedImage)("shine", shine)("iconButton", iconButton);
    f("inactiveMaterial", inactiveMaterial);
}

void UpgradeIconUI::Init(std::shared_ptr<UpgradeData> upgrade, int upgradeTargetLevel,
                         Selected OnUpgradeIconClicked)
{
    // The parameter hides the field and is empty after the move, so the code below has to go
    // through this->upgrade.
    this->upgrade = std::move(upgrade);
    targetLevel = upgradeTargetLevel;
    OnSelected = std::move(OnUpgradeIconClicked);
    iconImage->SetSprite(this->upgrade->GetIconSprite(targetLevel));
    iconActiveImage->SetActive(false);
    iconButton->ClearAllListeners();
    iconButton->AddListenerBeforeFeedbacks(this, &UpgradeIconUI::Select);
    Refresh();
}

void UpgradeIconUI::Select()
{
    // The callback gets to clear the marks of other icons first; this icon's own mark is set
    // afterwards and so survives in any case.
    OnSelected(upgrade, targetLevel);
    iconActiveImage->SetActive(true);
}

void UpgradeIconUI::DeselectExcept(int upgradeGUID, int targetLevel)
{
    // Both must match, since the levels of one upgrade share its GUID.
    if (upgrade->GUID != upgradeGUID || this->targetLevel != targetLevel)
        iconActiveImage->SetActive(false);
}

void UpgradeIconUI::Refresh()
{
    const auto& all = Service<IUpgradesService>().GetAllUpgrades();
    const UpgradeStateType state = upgrade->GetState(targetLevel, all);
    const bool isOwned = state == UpgradeStateType::UNLOCKED;
    // A level that lacks only dollars still gets the plus, but stays at half alpha and without the
    // shine.
    const bool isNext =
        state == UpgradeStateType::CAN_UNLOCK || state == UpgradeStateType::CAN_UNLOCK_NO_DOLLARS;
    const bool isOffered = state == UpgradeStateType::CAN_UNLOCK;
    iconImage->SetMaterial(isOwned ? nullptr : inactiveMaterial);
    iconImage->SetAlpha(isOwned || isOffered ? 1 : 0.5f);
    shine->SetActive(isOffered);
    iconPlusImage->SetActive(isNext);
    ownedImage->SetActive(isOwned);
}

} // namespace Tovak
