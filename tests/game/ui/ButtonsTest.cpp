/*
 * Tests how a button with a press sequence calls its listeners: some at the tap, the others when
 * the sequence has ended. The fixture cuts the sequence to a single pause of 0.2 s and counts both
 * kinds of call, so tests can tap again, rebind, lock or hide the button in the middle of a press.
 */
#include "engine/feedback/FeedbackSequence.h"
#include "engine/feedback/FeedbackSteps.h"
#include "engine/log/Log.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "tests/game/PartialGame.h"

#include <gtest/gtest.h>

using namespace Engine;
using namespace Tovak;

namespace {

// A press sequence of the length that the test needs.
struct ButtonsTest : testing::Test, Test::PartialGame
{
    ButtonsTest()
    {
        FeedbackSequence& press = *button.Find<FeedbackSequence>();
        // The template's own steps are switched off, which leaves the pause added below as the
        // only length that counts.
        for (size_t i = 0; i < press.StepCount(); ++i)
            press.Step(i).active = false;
        press.Add<PauseFeedback>().duration = 0.2f;
        button.AddListenerBeforeFeedbacks(&button, [this] { ++before; });
        button.AddListenerAfterFeedbacks(&button, [this] { ++after; });
        // Buttons have to work while the game stands, so every press here plays with the time
        // scale at 0.
        world.GetTime().SetScale(0);
        world.Frame();
    }
    // Initialised before the constructor's body runs, which already needs the button.
    ButtonWithFeedbacks& button = Add<ButtonWithFeedbacks>("ScreenButton");
    int before = 0, after = 0;
};

} // namespace

TEST_F(ButtonsTest, ASecondTapReplacesTheRunningPress)
{
    finger.Tap("Button");
    // The first press is only 0.05 s into its 0.2 s. The second tap starts it anew, so two taps
    // give two calls before but one after.
    Advance(0.05);
    finger.Tap("Button");
    EXPECT_EQ(before, 2);
    EXPECT_EQ(after, 0);
    Advance(0.5);
    EXPECT_EQ(after, 1);

    button.notInteractableOnFeedbacks = true;
    finger.Tap("Button");
    // With the flag set the button locks during its press, so the second tap throws and before
    // rises only from 2 to 3.
    EXPECT_THROW(finger.Tap("Button"), std::runtime_error);
    EXPECT_EQ(before, 3);
    Advance(0.25);
    EXPECT_EQ(after, 2);
    EXPECT_TRUE(button.IsInteractable());
}

// Whoever buys one thing and looks at the next while the button still swings must not get that, too.
TEST_F(ButtonsTest, APressIsMeantForWhatWasBoundThen)
{
    int later = 0;
    finger.Tap("Button");
    // Rebinding during a press drops its ending: neither the old listener nor the new one may run
    // for this tap.
    button.ClearAllListeners();
    button.AddListenerAfterFeedbacks(&button, [&] { ++later; });
    Advance(0.5);
    EXPECT_EQ(after + later, 0);

    // What a claim has locked stays locked.
    button.notInteractableOnFeedbacks = true;
    // The end of the press lifts only its own lock, not the one set here by a listener.
    button.AddListenerBeforeFeedbacks(&button, [this] { button.SetButtonInteractable(false); });
    finger.Tap("Button");
    Advance(0.5);
    EXPECT_EQ(later, 1);
    EXPECT_FALSE(button.IsInteractable());
}

TEST_F(ButtonsTest, HidingCutsAPressShort)
{
    button.notInteractableOnFeedbacks = true;
    button.AddListenerBeforeFeedbacks(&button, [this] { button.Object().SetActive(false); });
    int last = 0;
    // Added after the listener that hides the button, yet it must still be called.
    button.AddListenerBeforeFeedbacks(&button, [&] { ++last; });
    finger.Tap("Button");
    // Stands for a press that was caught halfway. Showing the button again must restore the full
    // scale.
    button.Object().SetLocalScale(Vec3(0.5f));
    Advance(0.5);
    EXPECT_EQ(last, 1);
    EXPECT_EQ(after, 0);
    button.Object().SetActive(true);
    EXPECT_EQ(button.Object().LocalScale(), Vec3(1));
    // The press never ended, so its lock remains until resetInteractableOnEnable lifts it at the
    // next activation.
    EXPECT_FALSE(button.IsInteractable());
    button.Object().SetActive(false);
    button.resetInteractableOnEnable = true;
    button.Object().SetActive(true);
    EXPECT_TRUE(button.IsInteractable());
}

TEST_F(ButtonsTest, AreGreyWhileTheyCannotBePressed)
{
    auto& group = canvas.AddComponent<Engine::CanvasGroup>();
    button.grayOutWhenNotInteractable = true;
    // The group sits on the canvas above the button, so the button has to notice a change that is
    // not its own.
    group.SetInteractable(false);
    EXPECT_EQ(button.Text()->Alpha(), 0.5f);
    EXPECT_NE(button.Find<Image>()->GetMaterial(), nullptr);
    group.SetInteractable(true);
    EXPECT_EQ(button.Text()->Alpha(), 1);
    EXPECT_EQ(button.Find<Image>()->GetMaterial(), nullptr);
}

TEST_F(ButtonsTest, TellWhoListens)
{
    std::vector<std::string> lines;
    const int listener =
        Log::AddListener([&lines](Log::Level, const std::string& line) { lines.push_back(line); });
    button.AddListenerBeforeFeedbacks(&button, &ButtonWithFeedbacks::ClearAllListeners);
    button.DebugAllListeners();
    button.ClearAllListeners();
    button.DebugAllListeners();
    // The listener refers to the local lines, so it is removed before the ASSERT, which may leave
    // the test early.
    Log::RemoveListener(listener);
    ASSERT_EQ(lines.size(), 5u);
    EXPECT_NE(lines[2].find("ButtonWithFeedbacks"), std::string::npos);
    EXPECT_EQ(lines[4], "no listeners");
}
