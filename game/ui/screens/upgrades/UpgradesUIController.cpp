/*
 * Runs the upgrades screen: it hands the upgrades out to the tracks, labels the player levels and
 * links the icons to the side panel. The tracks are built once, in InitUI, and merely refreshed
 * later. A click on an icon comes back to OnUpgradeIconClicked, which clears the other marks and
 * fills the panel.
 */
#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rect.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "game/core/ServiceProvider.h"
#include "game/items/progress/IPlayerLevelService.h"
#include "game/items/progress/IUpgradesService.h"
#include "game/items/progress/UpgradeData.h"
#include "game/ui/framework/navigator/ServiceScreen.h"
#include "game/ui/screens/upgrades/IUpgradesUIService.h"
#include "game/ui/screens/upgrades/UpgradeListingElement.h"
#include "game/ui/screens/upgrades/UpgradeSidePanelUIController.h"

namespace Tovak {

using namespace Engine;

namespace {

// Shows the upgrades as tracks along the player's levels.
class UpgradesUIController : public ServiceScreen<IUpgradesUIService>
{
public:
    void Describe(Fields& fields) override;
    void BeforeFeedbacks(bool isIn) override;

private:
    void InitUI();
    void OnUpgradeIconClicked(std::shared_ptr<UpgradeData> data, int targetLevel);
    void RefreshTracks();

    std::vector<Ref<UpgradeListingElement>> upgradeListings;
    std::shared_ptr<Template> levelTextPrefab;
    Ref<SceneObject> levelTextsParentTransform;
    LocalizedText localizedLevelsText;
    std::shared_ptr<Sprite> specialUpgradeSlotSprite;
    Ref<UpgradeSidePanelUIController> sidePanel;
    Ref<ScrollView> scrollRect;
    bool isInited = false;
};

const RegisterComponent<UpgradesUIController> registration("UpgradesUIController");

} // namespace

void UpgradesUIController::Describe(Fields& f)
{
    ServiceScreen::Describe(f);
    f("upgradeListings", upgradeListings)("levelTextPrefab", levelTextPrefab);
    f("levelTextsParentTransform", levelTextsParentTransform)("localizedLevelsText", localizedLevelsText);
    f("specialUpgradeSlotSprite", specialUpgradeSlotSprite)("sidePanel", sidePanel)("scrollRect", scrollRect);
}

void UpgradesUIController::BeforeFeedbacks(bool isIn)
{
    // The flag is set in the same step that tests it, so a second call can't add the icons and the
    // listener again.
    if (!std::exchange(isInited, true))
        InitUI();
    if (!isIn)
        return;
    // The player's level and dollars may have changed since the screen was last open.
    RefreshTracks();
    scrollRect->SetVerticalPosition(0);
    // Each opening starts from the first icon, which also fills the side panel through the click
    // callback. The first track must exist and hold an icon: at() throws if it has none.
    upgradeListings.front()->UpgradeIcons().at(0)->Select();
}

void UpgradesUIController::InitUI()
{
    const auto select = [this](std::shared_ptr<UpgradeData> data, int targetLevel) {
        OnUpgradeIconClicked(std::move(data), targetLevel);
    };
    auto& service = Service<IUpgradesService>();
    // Gathered first and handed over together, because the order on the shared track depends on
    // all of them.
    std::vector<std::shared_ptr<UpgradeData>> sharing;
    for (const auto& upgrade : service.GetAllUpgrades())
        if (upgrade->ListingType == ListingType::MULTIPLE)
            sharing.push_back(upgrade);
        else if (upgrade->ListingType == ListingType::SOLO)
            for (const auto& track : upgradeListings)
                if (track->UpgradeGUID() == upgrade->GUID)
                    track->InitSolo(upgrade, select);
    const auto shared = std::find_if(upgradeListings.begin(), upgradeListings.end(), [](const auto& track) {
        return track->UpgradeGUID() == UpgradeListingElement::Shared;
    });
    // A screen without a shared track is allowed and leaves these upgrades out.
    if (shared != upgradeListings.end())
        (*shared)->InitMultipleUpgrades(sharing, specialUpgradeSlotSprite, select);

    const int levels = Service<IPlayerLevelService>().GetLevelCount();
    for (int level = 1; level <= levels; ++level)
        levelTextPrefab->Instantiate(levelTextsParentTransform.Get())
            .FindInChildren<Label>()
            ->SetText(localizedLevelsText, {level});
    // Each purchase also leaves less for the others.
    service.OnUpgradeLeveled().Add(this, &UpgradesUIController::RefreshTracks);
}

void UpgradesUIController::OnUpgradeIconClicked(std::shared_ptr<UpgradeData> data, int targetLevel)
{
    // Goes through every track, as the former selection may be on another one. The clicked icon
    // marks itself once this callback returns.
    for (const auto& track : upgradeListings)
        track->DeselectAllExcept(data->GUID, targetLevel);
    // The move comes last because the loop above still reads data->GUID.
    sidePanel->Init(std::move(data), targetLevel);
}

void UpgradesUIController::RefreshTracks()
{
    for (const auto& track : upgradeListings)
        track->Refresh();
}

} // namespace Tovak
