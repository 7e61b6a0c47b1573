/*
 * Drives the game's online services and checks what reaches the platform: consent, analytics,
 * rewarded videos, the connection check, the remote version and phone reminders. Each test builds
 * an OnlineGame on a temporary folder, replaces the pop-ups or services it needs in
 * ServiceProvider, and lets time go on with Pass. What the outside world answers is set in
 * game.services, and what the game did there is read back from the same place. A replacement has
 * to be registered before the step that asks for it. A second game, or a second instance of a
 * template, plays the part of the next start.
 */
#include "backend/Operator.h"
#include "engine/audio/Audio.h"
#include "engine/content/Content.h"
#include "engine/ui/Button.h"
#include "game/core/DevelopmentBuild.h"
#include "game/core/stats/IStatsService.h"
#include "game/online/BackendErrorMessagesParcer.h"
#include "game/online/analytics/IGameAnalyticsService.h"
#include "game/online/configuration/RemoteConfigService.h"
#include "game/online/configuration/VersionData.h"
#include "game/online/consent/IConsentManager.h"
#include "game/online/notifications/AndroidNotificationsManager.h"
#include "game/online/notifications/PhoneNotifcationsService.h"
#include "game/online/notifications/PhoneNotificationData.h"
#include "tests/common/SourceFolder.h"
#include "tests/engine/TempFolder.h"
#include "tests/game/StandIns.h"
#include "tests/game/online/OnlineGame.h"

#include <gmock/gmock.h>

using namespace Tovak;
using namespace Tovak::Test;
using testing::ElementsAre;
using testing::Pair;

namespace {

// The texts are loaded once for the suite, the content by the tests that need it. The destructor
// runs after the locals of a test are gone, so the content is unloaded only when its OnlineGame no
// longer exists. The folder goes last and can serve several games in one test.
struct OnlineServices : testing::Test
{
    static void SetUpTestSuite() noexcept { Engine::Localization::Load(SourceFolder() + "/content/texts"); }
    ~OnlineServices() override { Engine::Content::Unload(); }
    TempFolder folder;
};

struct Answer
{
    int age;
    bool ads, support;
};

// Opens the consent pop-up as the start of the game does, and answers it.
void GiveConsent(OnlineGame& game, Answer answer)
{
    const auto panel = std::make_shared<ConsentPanel>();
    // The panel has to be in place before RequestConsent, which hands it the delegate.
    ServiceProvider::AddOrReplaceService<IConsentPanelUIService>(panel);
    game.manager->InitConsentManager();
    game.manager->ConsentManager()->RequestConsent({});
    // The delegate is set by ConsentPanel::Enable, so this call relies on RequestConsent having
    // opened the panel at once, with no Pass in between.
    panel->answer(true, answer.age, false, answer.ads, answer.support);
}

TEST_F(OnlineServices, ConsentDecidesWhatIsTrackedAndLasts)
{
    // Ages 12 and 13 stand on the two sides of the child limit. The first row says yes to
    // everything and still expects neither ads tracking nor support, because the age overrules
    // both switches. The other rows turn on one switch each, so that a mix-up of the two would
    // show.
    const struct
    {
        Answer answer;
        bool isChild, ads, support;
    } cases[] = {{{12, true, true}, true, false, false},
                 {{13, true, false}, false, true, false},
                 {{40, false, true}, false, false, true}};
    for (const auto& [answer, isChild, ads, support] : cases) {
        {
            // This game ends with the block, so the one after it depends on what was left in the
            // folder. All rows share that folder: from the second row on an earlier consent is
            // there, and the pop-up must open all the same.
            OnlineGame game(folder.Path());
            EXPECT_FALSE(game.ads->IsRewardedAdAvailable()); // not before consent
            GiveConsent(game, answer);
            EXPECT_EQ(game.services.advertising.consent, ads);
            EXPECT_EQ(game.services.advertising.metadata["is_child_directed"], isChild ? "true" : "false");
            // The metadata are texts, and this one is the reverse of the ads consent: true gives
            // "false".
            EXPECT_EQ(game.services.advertising.metadata["do_not_sell"], ads ? "false" : "true");
            EXPECT_EQ(game.services.analytics.submission, support);
            EXPECT_EQ(game.services.analytics.tracking, support);
            EXPECT_TRUE(game.ads->IsRewardedAdAvailable());
        }
        OnlineGame game(folder.Path());
        game.manager->InitConsentManager();
        IConsentManager& consent = *game.manager->ConsentManager();
        EXPECT_TRUE(consent.HasConsent());
        EXPECT_EQ(consent.Age(), answer.age);
        EXPECT_EQ(consent.IsChild(), isChild);
        EXPECT_EQ(consent.AdsTracking(), ads);
        // Turning ads tracking on later works at 13 and 40 but has no effect at 12.
        consent.UpdateAdsTracking(true);
        EXPECT_EQ(consent.AdsTracking(), !isChild);
        // No pop-up was answered in this game. The session has to run on the kept consent, also in
        // the rows without support.
        consent.InvokeConsentChangedEvent();
        EXPECT_TRUE(game.services.analytics.inSession);
    }
}

TEST_F(OnlineServices, PlayIsReportedByName)
{
    OnlineGame game(folder.Path());
    GiveConsent(game, {30, true, true});
    auto& analytics = Service<IGameAnalyticsService>();
    // Two equal weapons are reported as two events of count 1, not as one event of count 2.
    analytics.OnStartPlaySP({"PISTOL", "PISTOL"});
    // The only time that the test lets pass, so the level and the whole session both last about 2.
    game.Pass(2);
    analytics.OnLevelCompletedSP();
    analytics.OnStartMP("SURVIVAL", {});
    analytics.OnSkillUsed("Turret");
    // Quitting ends the session, which adds session_duration as the last event.
    game.world.Quit();
    EXPECT_FALSE(game.services.analytics.inSession);
    // The value of an event is optional, and this matcher fails if it is missing. ElementsAre
    // below also fixes the order and allows no further event.
    const auto near2 = testing::Optional(testing::DoubleNear(2, 0.1));
    EXPECT_THAT(game.services.analytics.events,
                ElementsAre(Pair("SP_game_played", 1), Pair("weapon_type:PISTOL", 1),
                            Pair("weapon_type:PISTOL", 1), Pair("level_complete_duration", near2),
                            Pair("MP_game_played", 1), Pair("MP_game_mode_played:SURVIVAL", 1),
                            Pair("skill_use:Turret", 1), Pair("session_duration", near2)));
}

struct Stats : IStatsService
{
    int watched = 0;
    void ResetAllStats() override {}
    // Adds the reported count instead of 1, so that one report of 2 would show as a wrong total.
    void Report(StatKey key, uint32_t count, bool) override
    {
        if (key == StatKey::AD_WATCHED)
            watched += static_cast<int>(count);
    }
    void ReportWeaponTypeEnemyKill(WeaponSubType, uint32_t) override {}
    void ReportWeaponTypeBossKill(WeaponSubType, uint32_t) override {}
    void ReportWeaponTypeOnlineKill(WeaponSubType, uint32_t) override {}
    uint32_t GetCount(StatKey) const override { return 0; }
    Changed* TotalChanged(StatKey, bool) override { return nullptr; }
    Changed* ValueChanged(StatKey, bool) override { return nullptr; }
};

TEST_F(OnlineServices, AVideoStopsTheGameAndTheNextOneWaits)
{
    OnlineGame game(folder.Path());
    const auto stats = std::make_shared<Stats>();
    ServiceProvider::AddOrReplaceService<IStatsService>(stats);
    GiveConsent(game, {30, true, true});
    std::vector<std::string> heard;
    // Makes a handler that appends its word to heard, so that one list shows the order of events
    // and callbacks together. It keeps the pointer and not the text, so the words have to be
    // literals or live as long.
    const auto note = [&heard](const char* what) { return [&heard, what] { heard.push_back(what); }; };
    game.ads->OnAboutToShowAd().Add(game.ads, note("announced"));
    game.ads->OnAdFailedToShow().Add(game.ads, note("taken back"));
    Engine::Time& time = game.world.GetTime();

    // A scale other than 1 shows that the old value comes back after the video, rather than a
    // fixed 1.
    time.SetScale(0.5f);
    EXPECT_TRUE(game.ads->ShowRewardedAD(note("closed"), note("rewarded"), ShowAdMode::FORCE));
    // A request while the first video runs is refused without a trace: neither of its handlers
    // runs, and "announced" is not heard again.
    EXPECT_FALSE(game.ads->ShowRewardedAD(note("never"), note("never"), ShowAdMode::FORCE));
    EXPECT_EQ(time.Scale(), 0);
    EXPECT_EQ(game.world.System<Engine::Audio>().ListenerVolume(), 0);
    // The platform reports the reward first and the closing after it, and the handlers must be
    // heard in that order.
    game.services.advertising.Rewarded();
    game.services.advertising.Closed();
    EXPECT_EQ(time.Scale(), 0.5f);
    EXPECT_EQ(game.world.System<Engine::Audio>().ListenerVolume(), 1);
    EXPECT_EQ(stats->watched, 1);

    // After a video the next one has to wait, and the wait is over once 31 have passed.
    EXPECT_FALSE(game.ads->IsRewardedAdAvailable());
    game.Pass(31);
    EXPECT_TRUE(game.ads->IsRewardedAdAvailable());
    // The wait is over, but the platform has no video. The attempt is announced, fails and is
    // taken back, and time keeps its 0.5.
    game.services.advertising.ready = false;
    EXPECT_FALSE(game.ads->ShowRewardedAD(note("never"), note("never"), ShowAdMode::FORCE));
    EXPECT_EQ(time.Scale(), 0.5f);
    // The failed attempt starts the wait anew: more than 29 remain, although it had just run out.
    EXPECT_GT(game.ads->AdRemainingTime(), 29);
    EXPECT_THAT(heard, ElementsAre("announced", "rewarded", "closed", "announced", "taken back"));
}

TEST_F(OnlineServices, AnUnreachableNetworkHoldsTheGameAndNobodyElsesPauseIsEnded)
{
    OnlineGame game(folder.Path());
    Engine::Content::Load(SourceFolder() + "/content");
    Engine::SceneObject& online = Engine::Instantiate("OnlineServices");
    const Engine::SceneObject& panel = *online.FindChild("No Internet");
    Engine::Time& time = game.world.GetTime();
    const auto master = std::make_shared<Master>();
    ServiceProvider::AddOrReplaceService<IMasterManagerService>(master);
    game.Pass(0.1);
    game.services.network.reachable = false;
    game.Pass(15);
    EXPECT_FALSE(panel.IsActive()) << "nothing is checked before the main menu is there";

    // The event itself starts the first check, as no Pass stands between it and the open panel.
    Service<IEventAggregator>().Invoke(nullptr, OnMainMenuReady{});
    EXPECT_TRUE(panel.IsActive());
    EXPECT_EQ(time.Scale(), 0);
    game.services.network.reachable = true;
    // Presses the button and leaves a moment for the answer to the new check.
    const auto tryAgain = [&] {
        online.FindChild("No Internet/Window/Try Again")->Find<Engine::Button>()->Clicked();
        game.Pass(0.1);
    };
    tryAgain();
    EXPECT_FALSE(panel.IsActive());
    EXPECT_EQ(time.Scale(), 1);

    // The panel is closed now, so this zero is not its own pause, and a successful try must not
    // set the scale back to 1.
    time.SetScale(0); // settings were opened
    tryAgain();
    EXPECT_EQ(time.Scale(), 0);
    time.SetScale(1);

    // Here -1 stands for a ping without an answer. The panel opens between 13 and 15 seconds; less
    // the four seconds of waiting, the failing ping starts about 9 to 11 seconds in.
    game.services.network.milliseconds = -1;
    game.Pass(13);
    EXPECT_FALSE(panel.IsActive());
    game.Pass(2);
    EXPECT_TRUE(panel.IsActive()) << "a ping without an answer for four seconds";

    // An answered ping closes the panel first, so that the match below starts with the panel shut
    // and time running.
    game.services.network.milliseconds = 20;
    tryAgain();
    game.services.network.milliseconds = -1;
    master->mode = GameMode::MULTIPLAYER;
    // The same 15 seconds opened the panel above; in a match they must not.
    game.Pass(15);
    EXPECT_FALSE(panel.IsActive()) << "a match can't wait, and he would stand defenceless behind it";
    EXPECT_EQ(time.Scale(), 1);

    for (const int milliseconds : {-1, 20}) {
        game.services.network.milliseconds = milliseconds;
        // Empty until the callback has run. An empty optional equals neither true nor false, so a
        // missing answer fails for both values: -1 must give false and 20 true.
        std::optional<bool> reached;
        game.manager->CheckInternetByRequest([&reached](bool isReachable) { reached = isReachable; });
        game.Pass(0.1);
        EXPECT_EQ(reached, milliseconds > 0);
    }
}

TEST_F(OnlineServices, TheOperatorsVersionDecidesWhetherThisBuildIsTheLatest)
{
    const TempFolder content;
    // One asset with the bundle code 7, which the versions below are compared with, and one
    // template whose component refers to it by name.
    content.Write("assets/a.json", R"({"Version": {"type": "VersionData", "AndroidVersionBundleCode": 7}})");
    // Only builds for development may ignore it.
    const std::string ignored = IsDevelopmentBuild ? "false" : "true";
    // In a build for development the setting is false; elsewhere it is true and has to be without
    // effect. The rows below therefore hold in both.
    content.Write("templates/Config.json", R"({"components": [{"type": "RemoteConfigService",
        "versionData": "Version", "PLAYSTORE_URL": "https://example.org/game", "ignoreVersionChecks": )" +
                                               ignored + "}]}");
    OnlineGame game(folder.Path());
    Engine::Content::Load(content.Path());
    auto& service = *Engine::Instantiate("Config").Find<RemoteConfigService>();
    game.SignIn();
    // Only an equal version counts as the latest: against 7, both 8 and 6 give false. A version
    // that is no number becomes 0. For multiplayer both "true" and "1" mean yes. The last row must
    // stay last, because the cached config is compared with it further down.
    const struct
    {
        const char *version, *multiplayer;
        RemoteGameConfig expected;
    } cases[] = {{"8", "0", {8, false, false}},
                 {"6", "true", {6, true, false}},
                 {"new", "", {0, false, false}},
                 {"7", "1", {7, true, true}}};
    std::vector<std::pair<int, RemoteGameConfig>> heard;
    service.OnRemoteConfigUpdated().Add(
        &service, [&heard](int code, const RemoteGameConfig& config) { heard.emplace_back(code, config); });
    for (const auto& [version, multiplayer, expected] : cases) {
        // The operator writes to backend.db in the game's own folder, so the next fetch finds the
        // new values. It is opened anew for each row and closed at the end of it.
        Backend::Operator backend(folder.Path() + "/backend.db");
        backend.SetTitleData("ANDROID_VERSION", version);
        backend.SetTitleData("MP", multiplayer);
        service.FetchRemoteConfig({});
        game.Pass(0.1);
        EXPECT_EQ(heard.back(), std::pair(0, expected)) << version;
    }
    Backend::Fault fault;
    fault.code = Backend::ServiceUnavailable;
    game.Client().Inject(fault);
    heard.clear();
    // Both stretches of 70 together must bring two updates, so a check that went on after
    // StartChecking(false) would show as a third.
    service.StartChecking(true);
    game.Pass(70);
    service.StartChecking(false);
    game.Pass(70);
    // Stops the test if nothing was heard, as front() needs an element.
    ASSERT_EQ(heard.size(), 2u);
    // Listeners get the error code with a default config, while the cache still equals the last
    // row.
    EXPECT_EQ(heard.front(), std::pair(int(Backend::ServiceUnavailable), RemoteGameConfig{}));
    EXPECT_EQ(service.RemoteGameConfigCached(), cases[3].expected) << "a lost answer leaves what was known";

    const auto panel = std::make_shared<InfoPanel>();
    ServiceProvider::AddOrReplaceService<IInfoPanelUIService>(panel);
    // Hands its handler to the panel, which is why the panel is registered first. Closing the
    // panel opens the configured page and quits the game.
    service.ShowUpdatePopUp();
    panel->close();
    EXPECT_THAT(game.services.device.opened, ElementsAre("https://example.org/game"));
    EXPECT_TRUE(game.world.IsQuitting());
}

TEST_F(OnlineServices, RemindersFollowThePhonesPermissionAndThePlayersSwitch)
{
    OnlineGame game(folder.Path());
    Engine::Content::Load(SourceFolder() + "/content");
    const auto confirm = std::make_shared<ConfirmPanel>();
    ServiceProvider::AddOrReplaceService<IConfirmUIPanelService>(confirm);
    auto& phone = game.services.notifications;
    phone.reply = Platform::PermissionReply::Denied;
    // Starting without permission must also clear away what was scheduled before.
    phone.scheduled[1] = {}; // of an earlier run
    Engine::Instantiate("PhoneNotifications");
    game.Pass(0.1);
    EXPECT_EQ(phone.requests, 1);
    EXPECT_TRUE(phone.scheduled.empty());

    auto& service = Service<IPhoneNotifcationsService>();
    PhoneNotificationData data;
    data.id = 1000;
    // Without permission this is dropped quietly: scheduled is still empty further down.
    service.ScheduleNotification(data);
    // The result is the state that follows, not whether the call worked: switching on without
    // permission gives false, and so does switching off below.
    EXPECT_FALSE(service.ChangeLocalNotificationPermission(true));
    confirm->no();
    EXPECT_EQ(phone.settingsOpened, 1);
    EXPECT_TRUE(phone.scheduled.empty());

    phone.permission = true; // in the phone's settings
    // Pause and resume are how the game sees the way to the phone's settings and back.
    game.world.Pause(true);
    game.world.Pause(false);
    EXPECT_TRUE(service.HasLocalPermission());
    service.ScheduleNotification(data);
    // The same id replaces the earlier reminder: one entry remains, with the new title.
    data.title = "Your box is open";
    service.ScheduleNotification(data);
    EXPECT_EQ(phone.scheduled.size(), 1u);
    EXPECT_EQ(phone.scheduled[1000].title, data.title);
    EXPECT_FALSE(service.ChangeLocalNotificationPermission(false));
    EXPECT_TRUE(phone.scheduled.empty());

    Engine::Instantiate("PhoneNotifications"); // the next start
    game.Pass(0.1);
    // The permission is there, so the phone is not asked again. HasLocalPermission is true
    // although the player's own switch was turned off above, so the two are separate.
    EXPECT_EQ(phone.requests, 1);
    EXPECT_TRUE(Service<IPhoneNotifcationsService>().HasLocalPermission());
}

} // namespace
