#include "engine/files/Files.h"
#include "engine/settings/Settings.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "game/core/localization/GlobalLocalizedStrings.h"
#include "game/core/localization/ILocalizationService.h"
#include "game/ui/framework/notifications/NotificationsUIController.h"
#include "game/ui/screens/hud/KillsDisplayManager.h"
#include "tests/engine/TempFolder.h"
#include "tests/game/PartialGame.h"

#include <gtest/gtest.h>

using namespace Engine;
using namespace Tovak;

namespace {

struct Texts : ILocalizationService
{
    std::shared_ptr<GlobalLocalizedStrings> GetLocalizationGlobalString() const override { return strings; }
    std::shared_ptr<GlobalLocalizedStrings> strings = std::make_shared<GlobalLocalizedStrings>();
};

struct FeedsTest : testing::Test, Test::PartialGame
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

TEST_F(FeedsTest, MissionsAreToldInTurn)
{
    auto& feed = Add<NotificationsUIController>("NotificationFeed");
    world.GetTime().SetScale(0);
    world.Frame();
    const LocalizedText name("popups/info-title");
    feed.DisplayMission(name, 8, 10, false);
    EXPECT_FALSE(finger.IsVisible("First"));
    feed.DisplayMission(name, 12, 10, false);
    EXPECT_EQ(finger.Text("First/Title"), "OK");
    EXPECT_EQ(finger.Text("First/Text"), name.Get() + ": 10/10");
    feed.DisplayMission(name, 8, 10, true);
    EXPECT_EQ(finger.Text("Second/Text"), name.Get() + ": 8/10");
    feed.DisplayNotification("Third", "");
    Advance(3.1); // they leave…
    feed.DisplayNotification("Fourth", "");
    Advance(0.5); // …but the first one is in use again
    EXPECT_EQ(finger.Text("First/Title"), "Fourth");
    EXPECT_FALSE(finger.IsVisible("Second"));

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
    kills.Object().SetActive(false);
    kills.ShowKill("Dazu", true, "Bandit", false, WeaponSubType::LOG);
    EXPECT_EQ(kills.Object().ChildCount(), 0u);
}
