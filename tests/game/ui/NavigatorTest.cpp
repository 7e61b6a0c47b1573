/*
 * Drives the screen navigator frame by frame and checks the order in which screens are left and
 * entered. Screens and transition callbacks write into one shared diary, so a single string shows
 * how the hooks of both screens and the callbacks interleave. Moves are only requested by a call
 * and carried out in later frames, so the tests run a frame or advance time before they look. Read
 * returns what was written since the last look and empties the diary.
 */
#include "engine/feedback/FeedbackSequence.h"
#include "engine/feedback/FeedbackSteps.h"
#include "engine/ui/CanvasGroup.h"
#include "game/ui/framework/navigator/ScreensActivityTracker.h"
#include "game/ui/framework/navigator/UIScreenController.h"
#include "tests/game/PartialGame.h"

#include <gtest/gtest.h>

using namespace Engine;
using namespace Tovak;

namespace {

// Writes down its hooks: "A:out1 A:out2 A:out3 B:in1 …".
class DiaryScreen : public UIScreenController
{
public:
    DiaryScreen(std::string& diary, bool blur) : diary(diary), blur(blur) {}
    // Builds the page in code. One sequence of 0.2 s serves as both the way in and the way out,
    // which the timings in the circle test rely on.
    void OnCreated() override
    {
        parent = Object().AddChild("Page", false);
        canvasGroup = parent->AddComponent<Engine::CanvasGroup>();
        inFeedbacks = outFeedbacks = parent->AddComponent<FeedbackSequence>();
        inFeedbacks->Add<PauseFeedback>().duration = 0.2f;
    }
    bool UseCameraBlur() const override { return blur; }
    void BeforeFeedbacks(bool isIn) override { Write(isIn, "1"); }
    void OnAfterFeedbacks(bool isIn) override { Write(isIn, "2"); }
    void OnTransitionFinished(bool isIn) override
    {
        // Written before the throw, so a failing hook still leaves its mark in the diary.
        Write(isIn, "3");
        if (fails)
            throw std::runtime_error("this hook fails");
    }
    bool IsShown() const { return parent->IsActive(); }
    bool IsUnlocked() const { return canvasGroup->IsInteractable(); }
    using UIScreenController::MoveBackward;
    bool fails = false;

private:
    void Write(bool isIn, const char* step)
    {
        diary += Object().Name() + (isIn ? ":in" : ":out") + step + ' ';
    }
    // Refers to the fixture's string, which must outlive the screen.
    std::string& diary;
    bool blur;
};
// A class of its own, so that a search by class can tell lobbies from the other screens.
class Lobby : public DiaryScreen
{
public:
    using DiaryScreen::DiaryScreen;
};

struct NavigatorTest : testing::Test, Test::PartialGame
{
    template <class T = DiaryScreen> T& Add(const char* name, bool blur = true)
    {
        return canvas.AddChild(name).AddComponent<T>(diary, blur);
    }
    // What happened since the last look.
    std::string Read()
    {
        // Drops the space after the last word. The check is needed because pop_back on an empty
        // string is undefined.
        if (!diary.empty())
            diary.pop_back();
        return std::exchange(diary, "");
    }
    ScreensActivityTracker::Action Note(const char* word)
    {
        return [this, word] { diary += std::string(word) + ' '; };
    }

    // Declared before the screens, since their initializers hand out a reference to it.
    std::string diary;
    // Qualified because the fixture's own Add hides the one of the base class.
    ScreensActivityTracker& screens = PartialGame::Add<ScreensActivityTracker>("ScreenNavigator");
    Lobby& hub = Add<Lobby>("Hub", false);
    DiaryScreen& shop = Add("Shop");
    DiaryScreen& settings = Add("Settings");
};

} // namespace

TEST_F(NavigatorTest, APlainMoveIsOverInItsFrameAndOneIsTakenPerFrame)
{
    // With the time scale at zero, the moves must still go through while the game stands still.
    world.GetTime().SetScale(0);
    screens.MoveForward({.targetScreen = hub,
                         .OnNewStarted = Note("started"),
                         .OnBeforeCircleOut = Note("shown"),
                         .OnTransitionFinished = Note("finished")});
    screens.MoveForward({.targetScreen = shop});
    // Both moves are only queued so far. Each of the next two frames takes one.
    EXPECT_EQ(screens.Current(), nullptr);
    world.Frame();
    // With nothing to wait for, the second hook comes before "started"; when the new screen's
    // sequence is played, it comes after.
    EXPECT_EQ(Read(), "Hub:in1 shown Hub:in2 started Hub:in3 finished");
    EXPECT_TRUE(hub.IsShown() && hub.IsUnlocked() && !camera->isBlurred);
    world.Frame();
    EXPECT_EQ(Read(), "Hub:out1 Hub:out2 Hub:out3 Shop:in1 Shop:in2 Shop:in3");
    EXPECT_TRUE(!hub.IsShown() && camera->isBlurred);

    // Called on a screen that was never entered: the request applies to the current screen, not to
    // the one it is called on.
    settings.MoveBackward(); // leaves the shop all the same
    world.Frame();
    EXPECT_EQ(screens.Current(), &hub);
    settings.MoveBackward();
    world.Frame(); // nowhere to go: dropped
    EXPECT_EQ(screens.Current(), &hub);
    // The dropped request must not block the queue, so a normal move is tried after it.
    screens.MoveForward({.targetScreen = shop});
    world.Frame();
    EXPECT_TRUE(shop.IsShown());
}

TEST_F(NavigatorTest, SequencesAndCircleAreWaitedForWhileTheGameStands)
{
    screens.SetActiveScreen(hub);
    world.GetTime().SetScale(0);
    screens.MoveForward({.targetScreen = shop,
                         .playPrevFeedbacksOut = true,
                         .playCircleIn = true,
                         .playCircleOut = true,
                         .playNewFeedbacksIn = true,
                         .OnNewStarted = Note("started"),
                         .OnBeforeCircleOut = Note("shown"),
                         .OnTransitionFinished = Note("finished")});
    world.Frame();
    EXPECT_EQ(Read(), "Hub:out1");
    // 0.15 s lies within the 0.2 s of the hub's way out. Nothing new is written and both screens
    // stay locked.
    Advance(0.15);
    EXPECT_FALSE(hub.IsUnlocked() || shop.IsUnlocked());
    EXPECT_EQ(Read(), "");
    // Now 0.25 s in, past the end of that sequence, so the circle has begun.
    Advance(0.1);
    EXPECT_TRUE(finger.IsVisible("Circle"));
    Advance(0.22);
    EXPECT_EQ(Read(), "Hub:out2 Hub:out3 Shop:in1 shown");
    Advance(0.36);
    // The shop's own sequence starts only here, so its last two hooks need another 0.2 s; the step
    // below allows 0.22.
    EXPECT_EQ(Read(), "started");
    Advance(0.22);
    EXPECT_EQ(Read(), "Shop:in2 Shop:in3 finished");
    EXPECT_TRUE(shop.IsUnlocked());
}

TEST_F(NavigatorTest, GoesBackToAScreenOrToTheFirstOfItsKind)
{
    Lobby& second = Add<Lobby>("Second", false);
    for (DiaryScreen* page :
         std::initializer_list<DiaryScreen*>{&hub, &settings, &second, &shop, &settings}) {
        screens.MoveForward({.targetScreen = *page});
        world.Frame();
    }
    Read();
    // The history is hub, settings, second, shop, settings. Going back to the latest shop drops
    // only the last entry.
    screens.MoveBackTillScreen({TransitionType::MOVE_BACKWARD_TILL_LATEST, shop});
    world.Frame();
    EXPECT_EQ(Read(), "Settings:out1 Settings:out2 Settings:out3 Shop:in1 Shop:in2 Shop:in3");
    EXPECT_EQ(screens.Current(), &shop);

    // By class: the hub lies deepest, whichever lobby is asked for.
    screens.MoveBackTillScreen({.targetScreen = second});
    world.Frame();
    EXPECT_TRUE(second.IsShown());
    EXPECT_EQ(screens.Current(), &hub);

    screens.MoveForward({.targetScreen = shop});
    // Disabled before any frame has run, while the move to it is still waiting. The shop must not
    // be left on screen, and the hub stays current.
    screens.DisableScreenInstant(shop);
    Advance(0.05);
    EXPECT_FALSE(shop.IsShown());
    EXPECT_EQ(screens.Current(), &hub);
}

TEST_F(NavigatorTest, SurvivesFailingHooksAndDestroyedScreens)
{
    screens.SetActiveScreen(hub);
    // Set only after the hub became active, so the hook that throws is the one for leaving it.
    hub.fails = true;
    screens.MoveForward({.targetScreen = shop});
    screens.MoveForward({.targetScreen = settings});
    Advance(0.05);
    // The throw must neither keep the hub's page on screen nor stop the second queued move.
    EXPECT_TRUE(settings.IsShown() && !hub.IsShown());

    hub.Object().Destroy();
    // The shop is still reached by going back. The next request then finds nothing but the
    // destroyed hub below it and must leave the shop in place and unlocked.
    screens.MoveBackTillScreen({TransitionType::MOVE_BACKWARD_TILL_LATEST, shop});
    settings.MoveBackward(); // only the destroyed one is left below
    Advance(0.05);
    EXPECT_EQ(screens.Current(), &shop);
    EXPECT_TRUE(shop.IsShown() && shop.IsUnlocked());
}
