/*
 * Builds the hit counter and the whistle button from small templates written to a temporary
 * folder, and drives them as a fight would. The counter is fed by direct calls and by the event
 * that ends a sub-map, the whistle by taps of a simulated finger. Results are read from scale,
 * text and whether the button can be pressed, mostly after stepping the world by hand.
 */
#include "engine/content/Content.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiDriver.h"
#include "game/core/EventAggregator.h"
#include "game/core/ServiceProvider.h"
#include "game/spare/interface/HitCounterUIController.h"
#include "game/spare/interface/WhistleButtonController.h"
#include "tests/engine/TempFolder.h"

#include <gtest/gtest.h>

using namespace Engine;
using namespace Tovak;

namespace {

// Widgets of the fight's screen that no screen shows yet.
struct SpareWidgetsTest : testing::Test
{
    SpareWidgetsTest()
    {
        // The sequence "In" goes from scale 1 to scale 1: it has no visible growth, but it brings
        // the sign from its hidden scale of 0 to full size at once.
        folder.Write("templates/Hits.json", R"({
  "components": [{"type": "Rect"}, {"type": "HitCounterUIController", "hitCounterParent": "Sign", "counterText": "Sign",
    "onUpdateCounterFeedbacks": "Up", "onPopUpCounterFeedbacks": "In", "onPopOutCounterFeedbacks": "Out"}],
  "children": [{"name": "Sign", "components": [{"type": "Rect"}, {"type": "Label"}]},
    {"name": "Up", "components": [{"type": "FeedbackSequence"}]},
    {"name": "In", "components": [{"type": "FeedbackSequence", "steps":
      [{"type": "ScaleFeedback", "target": "../Sign", "from": [1, 1, 1], "to": [1, 1, 1]}]}]},
    {"name": "Out", "components": [{"type": "FeedbackSequence"}]}]})");
        folder.Write("templates/Whistle.json", R"({
  "components": [{"type": "Rect"}, {"type": "Image"}, {"type": "ButtonWithFeedbacks"},
    {"type": "WhistleButtonController", "cooldownText": "Text"}],
  "children": [{"name": "Text", "components": [{"type": "Rect"}, {"type": "Label"}]}]})");
        Content::Load(folder.Path());
        // Replaced for each test, so that events are not sent through the aggregator of an earlier
        // one.
        ServiceProvider::AddOrReplaceService<IEventAggregator>(std::make_shared<EventAggregator>());
        canvas.AddComponent<Canvas>();
    }
    void Advance(double seconds)
    {
        // Rounded to whole frames at 60 a second: 0.02 seconds are one frame, 1.1 seconds are 66.
        for (int frames = static_cast<int>(std::lround(seconds * 60)); frames > 0; --frames)
            world.Frame();
    }

    TempFolder folder;
    World world;
    // Made by its initializer, so it already exists when the constructor's body adds the Canvas to
    // it.
    SceneObject& canvas = world.AddObject("Canvas");
    UiDriver finger{world};
};

} // namespace

TEST_F(SpareWidgetsTest, HitsAreCountedUntilTheSeriesOrTheSubMapEnds)
{
    auto& hits = *Instantiate("Hits", &canvas).Find<HitCounterUIController>();
    Advance(0.02);
    const SceneObject& sign = *hits.Object().FindChild("Sign");
    // The sign is hidden by a scale of 0 and not by being switched off, so this is what the test
    // watches.
    EXPECT_EQ(sign.LocalScale().x, 0);
    for (int value = 0; value < 3; ++value) {
        hits.UpdateCounter(value);
        Advance(0.02);
        // The counter is given an index from 0 and shows a count from 1: value 0 reads "1", value
        // 2 reads "3".
        EXPECT_EQ(sign.Find<Label>()->Text(), std::to_string(value + 1));
        EXPECT_EQ(sign.LocalScale().x, 1);
    }
    // A value of -1 ends the series, and the sign must be gone without another frame.
    hits.UpdateCounter(-1);
    EXPECT_EQ(sign.LocalScale().x, 0);
    // Shows the sign again, as otherwise the end of the sub-map would have nothing to hide.
    hits.UpdateCounter(0);
    Advance(0.02);
    Service<IEventAggregator>().Invoke(nullptr, OnSubMapExit{false});
    EXPECT_EQ(sign.LocalScale().x, 0);
}

TEST_F(SpareWidgetsTest, AWhistleRestsAfterItWasHeard)
{
    auto& whistle = *Instantiate("Whistle", &canvas).Find<WhistleButtonController>();
    int heard = 0;
    // The first function is called when the whistle is blown, the second gives the length of the
    // rest, here two seconds.
    whistle.Setup([&] { ++heard; }, [] { return 2.0f; });
    Advance(0.02);
    finger.Tap("Whistle");
    EXPECT_EQ(heard, 1);
    EXPECT_EQ(finger.Text("Whistle/Text"), "2");
    EXPECT_FALSE(finger.IsInteractable("Whistle"));
    Advance(1.1);
    // About 0.9 seconds are left, which must still read "1" and not "0".
    EXPECT_EQ(finger.Text("Whistle/Text"), "1");
    // 2.1 seconds have passed in all, just over the rest of two.
    Advance(1);
    EXPECT_TRUE(finger.IsInteractable("Whistle"));
    finger.Tap("Whistle");
    // The second tap began a new rest; the reset must end it without any time passing.
    whistle.ResetWhistleButton();
    EXPECT_TRUE(finger.IsInteractable("Whistle"));
}
