/*
 * Checks the desktop versions of the platform's services: sign-in, opening of addresses,
 * advertising, notifications, network and analytics. The fixture builds one set over a temporary
 * folder, and a second set over the same folder must come up with the same player and device.
 * Sign-in and videos go on during the world's frames, so those tests step the world by hand.
 * Notifications are given the time as an argument, while the network test waits in real time.
 */
#include "engine/content/Content.h"
#include "engine/driver/Driver.h"
#include "engine/files/Files.h"
#include "engine/scene/World.h"
#include "engine/text/Localization.h"
#include "engine/ui/UiDriver.h"
#include "game/platform/DesktopNetwork.h"
#include "game/platform/DesktopNotifications.h"
#include "game/platform/Services.h"
#include "tests/common/SourceFolder.h"
#include "tests/engine/TempFolder.h"

#include <gmock/gmock.h>
#include <thread>

using namespace Engine;
using namespace Platform;
using namespace std::chrono_literals;

namespace {

// Writes pauses into a list the test owns, so that their order among other events can be checked.
// `seen` must be set before the first pause arrives, because it is used without a check for null.
class PauseWatch : public Component
{
public:
    std::vector<std::string>* seen = nullptr;
    void OnApplicationPause(bool paused) override { seen->push_back(paused ? "paused" : "resumed"); }
};

// The order of the members matters: `services` is built from the path of `folder`, so the folder
// has to come first, and it is removed only after the services are gone.
struct DesktopServicesTest : testing::Test, Trackable
{
    TempFolder folder;
    World world;
    Services services = DesktopServices(folder.Path(), true);

    void Frames(int count)
    {
        for (int i = 0; i < count; ++i)
            world.Frame();
    }
    // Asks for the code from within the answer to the sign-in, as a caller would. Both answers
    // must come within the two frames, since they write to locals of this method; an empty result
    // means that no code came.
    std::string SignIn(Services& with)
    {
        std::string code;
        with.gameServices->SignIn([&](SignInStatus status) {
            EXPECT_EQ(status, SignInStatus::Success);
            with.gameServices->RequestAuthCode(true, [&](const std::string& given) { code = given; });
        });
        EXPECT_FALSE(code.size()) << "answers come with a later frame";
        Frames(2);
        return code;
    }
};

TEST_F(DesktopServicesTest, ThePlayerAndTheDeviceStayTheSame)
{
    std::vector<std::string> seen;
    world.AddObject("Watch").AddComponent<PauseWatch>().seen = &seen;
    Frames(1);
    EXPECT_FALSE(services.gameServices->LocalUserName());
    EXPECT_FALSE(SignIn(services).empty());
    EXPECT_THAT(seen, testing::ElementsAre("paused", "resumed")); // as by a phone's dialog
    const auto name = services.gameServices->LocalUserName();
    ASSERT_TRUE(name);
    const std::string device = services.device->Identifier();

    // A second set over the same folder plays the part of a later start of the game, so name and
    // identifier have to outlive the first set's memory.
    Services later = DesktopServices(folder.Path(), true);
    EXPECT_FALSE(SignIn(later).empty());
    EXPECT_EQ(later.gameServices->LocalUserName(), name);
    EXPECT_EQ(later.device->Identifier(), device);

    const TempFolder other;
    // A new folder gives a new identifier, so it does not depend on the machine alone.
    EXPECT_NE(DesktopServices(other.Path(), true).device->Identifier(), device);
}

TEST_F(DesktopServicesTest, OnlyWebAddressesAreOpened)
{
    EXPECT_TRUE(services.device->OpenAddress("https://example.org/shop?id=1"));
    // Each is wrong in its own way: a local file, a text that a command line would take for an
    // option, a script, a space within a web address, and nothing at all.
    for (const char* wrong : {"file:///etc/passwd", "-h", "javascript:alert(1)", "https://a b", ""})
        EXPECT_FALSE(services.device->OpenAddress(wrong)) << wrong;
}

TEST_F(DesktopServicesTest, AVideoPaysOnlyWhenWatchedToTheEnd)
{
    Localization::Load(SourceFolder() + "/content/texts");
    Content::Load(SourceFolder() + "/content");
    std::vector<std::string> seen;
    world.AddObject("Watch").AddComponent<PauseWatch>().seen = &seen;
    Advertising& ads = *services.advertising;
    ads.Opened.Add(this, [&seen] { seen.push_back("opened"); });
    ads.Rewarded.Add(this, [&seen] { seen.push_back("rewarded"); });
    ads.Closed.Add(this, [&seen] { seen.push_back("closed"); });
    EXPECT_FALSE(ads.IsVideoReady());
    ads.Initialize("key");
    Frames(2);
    ASSERT_TRUE(ads.IsVideoReady());

    // With the game's time standing still the video must run to its end all the same, so it may
    // not count in scaled time.
    world.GetTime().SetScale(0);
    ads.ShowVideo("revival");
    EXPECT_FALSE(ads.IsVideoReady());
    // 420 frames are seven seconds at 60 frames a second, enough for the whole video with its
    // closing.
    Frames(60 * 7);
    EXPECT_THAT(seen, testing::ElementsAre("opened", "paused", "resumed", "rewarded", "closed"));
    EXPECT_TRUE(ads.IsVideoReady());

    seen.clear();
    ads.ShowVideo("revival");
    // Thirty frames leave the video open but unfinished, so that closing it now must cost the
    // reward.
    Frames(30);
    Driver driver;
    EXPECT_EQ(driver.Do("tap Advertisement/Close"), "ok");
    // Waits past the full length again: a reward that still came late would show up in the list.
    Frames(60 * 7);
    EXPECT_THAT(seen, testing::ElementsAre("opened", "paused", "resumed", "closed"));
    Content::Unload();
}

TEST_F(DesktopServicesTest, NotificationsWaitForTheirTimeAndMayComeAgain)
{
    // Deliver and Scheduled are needed from the desktop class itself. A cast to a reference throws
    // std::bad_cast if another class is installed, which fails the test.
    auto& notifications = dynamic_cast<DesktopNotifications&>(*services.notifications);
    const std::chrono::sys_seconds start{1'000'000s};
    Notification box;
    box.title = "Box";
    box.fireTime = start + 1h;
    Notification missions = box;
    missions.repeatInterval = 24h;
    notifications.Send(box, "all", 1002);
    // Id 0 asks for an id to be chosen, so the returned one must be kept for later calls, while
    // 1002 above is used as given.
    const int chosen = notifications.Send(missions, "all", 0);
    EXPECT_NE(chosen, 0);
    EXPECT_EQ(notifications.StatusOf(1002), NotificationStatus::Scheduled);

    notifications.Deliver(start, false);
    EXPECT_EQ(notifications.Scheduled().size(), 2u);
    // Both were due at start + 1h. The single one is forgotten once delivered; the repeating one
    // moves on by its 24 hours, to start + 25h.
    notifications.Deliver(start + 2h, false);
    EXPECT_EQ(notifications.StatusOf(1002), NotificationStatus::Unknown);
    EXPECT_EQ(notifications.Scheduled().at(chosen).fireTime, start + 25h);
    notifications.Cancel(chosen);
    EXPECT_TRUE(notifications.Scheduled().empty());
}

TEST_F(DesktopServicesTest, APingTakesAtLeastAMillisecondOrNeverEnds)
{
    DesktopNetwork network(false);
    EXPECT_TRUE(network.IsReachable());
    const auto ping = network.SendPing("http://127.0.0.1:9/path"); // refused is answered, too
    // Gives up after 2000 waits of a millisecond, so a missing answer fails the check below
    // instead of hanging the test.
    for (int tries = 0; tries < 2000 && !ping->IsDone(); ++tries)
        std::this_thread::sleep_for(1ms);
    EXPECT_GE(ping->Milliseconds(), 1);

    const auto request = network.SendRequest("http://127.0.0.1:9/path"); // but not with a page
    for (int tries = 0; tries < 2000 && !request->IsDone(); ++tries)
        std::this_thread::sleep_for(1ms);
    EXPECT_FALSE(request->Error().empty());

    network.SetCut(true);
    EXPECT_FALSE(network.IsReachable());
    EXPECT_FALSE(network.SendPing("127.0.0.1")->IsDone());
}

TEST_F(DesktopServicesTest, EventsAreKeptOnlyWithConsent)
{
    // Sent before submission is switched on, so it must be dropped for good and not kept back
    // until consent comes.
    services.analytics->SendDesignEvent("weapon_type:PISTOL", 1);
    services.analytics->SetSubmission(true);
    services.analytics->SendDesignEvent("SP_game_played", 1);
    services.analytics->SendProgressionEvent(Progression::Fail, "level007");
    // Read right after the calls, so events must be in the file by the time a call returns. A
    // missing file becomes an empty text and fails the first two checks.
    const std::string log = Files::Read(folder.Path() + "/events.log").value_or("");
    EXPECT_THAT(log, testing::HasSubstr("\"event\":\"SP_game_played\",\"value\":1"));
    EXPECT_THAT(log, testing::HasSubstr("Fail:level007"));
    EXPECT_THAT(log, testing::Not(testing::HasSubstr("PISTOL")));
}

} // namespace
