/*
 * Runs tutorial steps against the overlay that shows them, with one button, Shop, as the thing to
 * be pointed out. A step asks the overlay for a dark background, a message, a finger or an Ok
 * button, and may lift Shop above the dark so that it alone can be tapped. When the step ends,
 * Shop must be back in its row and the overlay gone. The combat lessons use a controller of their
 * own and need no steps.
 */
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "game/campaign/tutorial/MessageTutorialStep.h"
#include "game/campaign/tutorial/ObjectDisabledTutorialStep.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/framework/layout/HighLightableObject.h"
#include "game/ui/screens/tutorial/CombatTutorialUIController.h"
#include "game/ui/screens/tutorial/TutorialUIController.h"
#include "tests/game/PartialGame.h"

#include <gtest/gtest.h>

using namespace Engine;
using namespace Tovak;

namespace {

struct TutorialOverlayTest : testing::Test, Test::PartialGame
{
    // Row and overlay are members with initialisers, so both exist before this body runs and uses
    // them.
    TutorialOverlayTest()
    {
        ServiceProvider::AddOrReplaceService<ITutorialUIService>(&overlay);
        SceneObject& object = Instantiate("ScreenButton", &row);
        object.SetName("Shop");
        shop = object.Find<ButtonWithFeedbacks>();
        lifted = object.AddComponent<HighLightableObject>();
        // Heard before the button's feedbacks, so taps has already risen when Tap returns and no
        // time need pass.
        shop->AddListenerBeforeFeedbacks(&overlay, [this] { ++taps; });
        // Puts the overlay after Row among the children of the canvas and so above it. Otherwise
        // its dark background would not stop taps on Shop.
        canvas.FindChild("TutorialOverlay")->SetSiblingIndex(9);
        Advance(0.05);
    }
    bool IsSeen(const char* name) { return finger.IsVisible(name); }

    SceneObject& row = canvas.AddChild("Row");
    TutorialUIController& overlay = Add<TutorialUIController>("TutorialOverlay");
    Ref<ButtonWithFeedbacks> shop;
    Ref<HighLightableObject> lifted;
    int taps = 0;
};

} // namespace

TEST_F(TutorialOverlayTest, AMessageComesInPartsWhileTheGameStands)
{
    auto& step = world.AddObject("Step").AddComponent<MessageTutorialStep>();
    step.LocalizedMessage = LocalizedText("popups/info");
    step.ShowBlackBackaground = step.Pause = true;
    // The delays run one after another, not all from the start: the message comes after the first,
    // the highlight after the second and Ok after the third. They must go on although Pause has
    // stopped the game's time.
    step.MessageDelay = step.HighlightDelay = step.OkButtonDelay = 1;
    step.HighLightObject = lifted;
    int ends = 0;
    step.OnStepFinished.Add(&step, [&] { ++ends; });

    EXPECT_TRUE(step.StartStep(true, true));
    Advance(0.5);
    EXPECT_FALSE(IsSeen("Steps/Message"));
    EXPECT_THROW(finger.Tap("Shop"), std::runtime_error) << "it is dark above it";
    Advance(1);
    EXPECT_EQ(finger.Text("Steps/Message"), step.LocalizedMessage.Get());
    EXPECT_FALSE(IsSeen("Steps/Ok"));
    Advance(1.2);
    // Lifting means a new parent above the dark, which is why the tap that threw before now gets
    // through.
    EXPECT_EQ(shop->Object().Parent()->Name(), "Lifted");
    finger.Tap("Shop");
    EXPECT_EQ(taps, 1);
    Advance(1);
    // The second tap comes while the overlay is leaving. It must not finish the step again, so
    // ends is 1 in the end and not 2.
    finger.TapTwice("Steps/Ok");
    // Shop goes back at once, while OnStepFinished waits until the overlay has left.
    EXPECT_EQ(shop->Object().Parent(), &row);
    EXPECT_EQ(ends, 0) << "first it leaves";
    Advance(0.5);
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(IsSeen("Steps"));
    EXPECT_EQ(world.GetTime().Scale(), 1);
}

TEST_F(TutorialOverlayTest, AMessageThatFollowsAtOnceIsNotHiddenWithTheLast)
{
    auto& first = world.AddObject("First").AddComponent<MessageTutorialStep>();
    auto& second = world.AddObject("Second").AddComponent<MessageTutorialStep>();
    first.LocalizedMessage = second.LocalizedMessage = LocalizedText("popups/info");
    first.StartStep(true, false);
    Advance(1.5);
    finger.Tap("Steps/Ok");
    // The first step is still fading out here. Its late clean-up must not take the message of the
    // second along.
    second.StartStep(false, true); // does not wait for the first to be gone
    Advance(1.5);
    EXPECT_TRUE(IsSeen("Steps/Message"));
    finger.Tap("Steps/Ok");
    Advance(0.5);
    EXPECT_FALSE(second.IsActive());
    EXPECT_FALSE(IsSeen("Steps"));
}

TEST_F(TutorialOverlayTest, AFingerPointsAtTheOnlyButtonThatWorks)
{
    auto& step = world.AddObject("Step").AddComponent<ObjectDisabledTutorialStep>();
    step.ShowBlackBackaground = true;
    step.TargetButton = shop.Get();
    step.HighLightObject = lifted;
    step.FingerPosition = shop->Object();
    step.FingerDirection = TutorialFingerDirection::POINT_UP;
    // Taken before the step starts, since lifting gives the button another parent. The finger has
    // to point to where the button was.
    const Vec3 place = shop->Object().Position();
    EXPECT_TRUE(step.StartStep(false, true));
    Advance(0.1);
    const SceneObject& hand = finger.Find("Steps/Finger");
    EXPECT_LT(glm::distance(hand.Position(), place), 1);
    // The picture points down, so to point up it is turned half round and its own up direction
    // goes to about -1.
    EXPECT_LT(hand.Up().y, -0.9f) << "drawn pointing down";
    // The button itself ends this step; there is no Ok to tap.
    finger.Tap("Shop");
    Advance(0.1);
    EXPECT_EQ(taps, 1);
    EXPECT_FALSE(IsSeen("Steps"));
    EXPECT_EQ(shop->Object().Parent(), &row);
}

TEST_F(TutorialOverlayTest, LessonsAreShownInWordsAndPictures)
{
    auto& lessons = Add<CombatTutorialUIController>("CombatTutorialOverlay");
    lessons.EnableUI(true);
    lessons.ShowHowToHoldIcon(true);
    lessons.ShowTopRightText(true, "Run!", true);
    lessons.ShowMiddleText(true, true);
    EXPECT_TRUE(IsSeen("HoldPhone"));
    EXPECT_EQ(finger.Text("Hint/Text"), "Run!");
    Advance(0.5);
    EXPECT_TRUE(IsSeen("MiddleText"));
    lessons.ShowMiddleText(false, true);
    // Hiding takes time: the text is still there right after the call and gone once the duration
    // has passed, with 0.05 seconds to spare.
    EXPECT_TRUE(IsSeen("MiddleText"));
    Advance(lessons.GetMiddleTextDisableDuration() + 0.05);
    EXPECT_FALSE(IsSeen("MiddleText"));
    // A text is passed along, but false wins: the hint is hidden at once and does not show the new
    // words.
    lessons.ShowTopRightText(false, "Stop!", true);
    EXPECT_FALSE(IsSeen("Hint"));
}
