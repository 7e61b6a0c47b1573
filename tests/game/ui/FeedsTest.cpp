#include "engine/files/Files.h"
#include "engine/settings/Settings.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "game/core/localization/GlobalLocalizedStrings.h"
#include "game/core/localization/ILocalizationService.h"
#include "game/liveops/ICollectablesService.h"
#include "game/liveops/IMissionsService.h"
#include "game/liveops/collectables/Collectable.h"
#include "game/liveops/collectables/CollectableRecord.h"
#include "game/liveops/missions/MissionAllData.h"
#include "game/liveops/missions/MissionData.h"
#include "game/ui/framework/notifications/NotificationsUIController.h"
#include "game/ui/screens/hud/KillDisplayElement.h"
#include "game/ui/screens/hud/KillsDisplayManager.h"
#include "tests/engine/TempFolder.h"
#include "tests/game/liveops/LiveOpsGame.h"

#include <gtest/gtest.h>

using namespace Engine;
using namespace Tovak;

namespace {

struct Texts : ILocalizationService
{
    std::shared_ptr<GlobalLocalizedStrings> GetLocalizationGlobalString() const override { return strings; }
    std::shared_ptr<GlobalLocalizedStrings> strings = std::make_shared<GlobalLocalizedStrings>();
};

struct FeedsTest : testing::Test, Test::LiveOpsGame
{
    FeedsTest()
    {
        Files::SetDataFolder(folder.Path());
        Settings::Reload();
        const auto texts = std::make_shared<Texts>();
        texts->strings->MissionUpdateLocalizedText = LocalizedText("popups/ignore");
        texts->strings->MissionCompleteLocalizedText = LocalizedText("popups/ok");
        ServiceProvider::AddOrReplaceService<ILocalizationService>(texts);
    }
    ~FeedsTest() override { Settings::Reload(); }
    TempFolder folder;
};

} // namespace

TEST_F(FeedsTest, MissionsAndTrophiesAreToldInTurn)
{
    ServiceProvider::AddOrReplaceService<IMissionsService>(&Find<IMissionsService>());
    ServiceProvider::AddOrReplaceService<ICollectablesService>(&Find<ICollectablesService>());
    auto& feed = Add<NotificationsUIController>("NotificationFeed");
    world.GetTime().SetScale(0);
    world.Frame();
    MissionData& mission = *Get<IMissionsService>().GetAllMissionAllData().at(0)->CurrentMissions().at(0);
    const std::string target = std::to_string(mission.MaxProgress());
    mission.showProgressNotifications = false;
    mission.AddProgress(1);
    EXPECT_FALSE(finger.IsVisible("First"));
    mission.showProgressNotifications = true;
    mission.AddProgress(1);
    EXPECT_EQ(finger.Text("First/Text"), mission.LocalizedMissionName.Get() + ": 2/" + target);
    mission.AddProgress(mission.MaxProgress());
    EXPECT_EQ(finger.Text("Second/Title"), "OK");
    EXPECT_EQ(finger.Text("Second/Text"), mission.LocalizedMissionName.Get() + ": " + target + "/" + target);

    const Collectable& trophy = *Get<ICollectablesService>().Records().at(0)->Collectable();
    for (const auto& [key, count] : trophy.RequiredStats())
        Report(key, count);
    EXPECT_EQ(finger.Text("Third/Text"), trophy.LocalizedName.Get());

    feed.Object().SetActive(false);
    feed.Object().SetActive(true); // begins with the first one again
    feed.DisplayNotification("Old", "");
    Advance(3.1); // it leaves…
    for (const char* news : {"Second", "Third", "Fourth"})
        feed.DisplayNotification(news, "");
    Advance(0.5); // …but it is in use again
    EXPECT_EQ(finger.Text("First/Title"), "Fourth");

    finger.Tap("Switch");
    Advance(0.3);
    EXPECT_EQ(finger.Find("Toasts").Find<Engine::CanvasGroup>()->Alpha(), 0);
    EXPECT_EQ(Settings::GetInt("Show_Notification", 1), 0);
}

TEST_F(FeedsTest, KillsAreShownForAWhile)
{
    auto& kills = Add<KillsDisplayManager>("KillFeed");
    kills.ShowKill("", true, "Diz", true, WeaponSubType::ANY);
    const Color enemy = finger.Find("Killer").Find<Label>()->GetColor();
    Advance(1);
    kills.ShowKill("Dazu", true, "Bandit", false, WeaponSubType::LOG);
    const SceneObject& latest = kills.Object().Child(1);
    EXPECT_EQ(latest.FindChild("Killer")->Find<Label>()->Text(), "Dazu");
    EXPECT_EQ(latest.FindChild("Target")->Find<Label>()->GetColor(), enemy);
    Advance(3.1);
    EXPECT_EQ(finger.Text("Killer"), "Dazu");
    for (const char* fallen : {"Ann", "Ben", "Cat", "Dan", "Eve", "Fay"})
        kills.ShowKill("Diz", true, fallen, false, WeaponSubType::LOG);
    std::string listed;
    for (const auto* row : kills.Object().FindAllInChildren<KillDisplayElement>(false))
        listed += row->Object().FindChild("Target")->Find<Label>()->Text() + " ";
    EXPECT_EQ(listed, "Bandit Ann Ben Cat Dan Eve Fay ");
    kills.Object().SetActive(false);
    kills.ShowKill("Dazu", true, "Bandit", false, WeaponSubType::LOG);
    EXPECT_EQ(kills.Object().ChildCount(), 0u);
}
