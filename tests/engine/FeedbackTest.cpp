/*
 * Plays feedback sequences on a button and checks scale, alpha, events, sounds and floating words
 * after a counted number of frames. Step adds a step with its delay and duration, Play starts the
 * sequence, and the world's frames carry it on. The expected numbers rest on 60 frames a second,
 * so 30 frames are half a second. The last tests turn to where the floating words are placed.
 */
#include "engine/audio/AudioSource.h"
#include "engine/audio/Effect.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/feedback/FeedbackSteps.h"
#include "engine/feedback/FeedbackTargets.h"
#include "engine/feedback/FloatingTextFeedback.h"
#include "engine/feedback/SoundFeedback.h"
#include "engine/scene/World.h"
#include "engine/visual/Camera.h"
#include "engine/visual/WorldText.h"

#include <gtest/gtest.h>

#include <algorithm>

using namespace Engine;

namespace {

class Panel : public Component, public Fadable
{
public:
    // Starts at neither end of the fade, so a 0 or 1 seen later must have come from the step.
    float alpha = 0.3f;
    float Alpha() const override { return alpha; }
    void SetAlpha(float value) override { alpha = value; }
};

class Waiter : public Component
{
public:
    std::vector<float> scales;
    // Waits once by the clock and once for the sequence's end. The scale is read as soon as each
    // wait is over, so a 1 means that the final value was already set when the waiter went on.
    Routine WaitFor(FeedbackSequence* sequence)
    {
        sequence->Play();
        co_await Seconds(sequence->TotalDuration());
        scales.push_back(sequence->Object().LocalScale().x);
        sequence->Play();
        co_await sequence->Ended();
        scales.push_back(sequence->Object().LocalScale().x);
    }
};

class FeedbackTest : public testing::Test
{
protected:
    void Frames(int count)
    {
        for (int i = 0; i < count; ++i)
            world.Frame();
    }
    template <class T> T& Step(float delay, float duration)
    {
        T& step = sequence.Add<T>();
        step.delay = delay;
        step.duration = duration;
        return step;
    }
    float Scale() { return object.LocalScale().x; }

    World world;
    SceneObject& object = world.AddObject("Button");
    FeedbackSequence& sequence = object.AddComponent<FeedbackSequence>();
};

TEST_F(FeedbackTest, GrowsFadesAndWaitsInItsOrder)
{
    Panel& panel = object.AddComponent<Panel>();
    int finished = 0;
    sequence.Finished.Add(&panel, [&finished] { ++finished; });
    Step<ScaleFeedback>(0, 0.5f);
    Step<PauseFeedback>(0, 0.5f);
    Step<AlphaFeedback>(0.25f, 0.5f);
    // The pause holds back what follows it: 0.5 of growing, 0.5 of pause, then 0.25 of delay and
    // 0.5 of fading make 1.75.
    EXPECT_FLOAT_EQ(sequence.TotalDuration(), 1.75f);

    sequence.Play();
    EXPECT_EQ(Scale(), 0); // at once, not a frame later
    Frames(15);
    EXPECT_NEAR(Scale(), 0.5f, 0.01f);
    // Now 75 frames, or 1.25 seconds, have passed. The pause ended at 1 and the delay has just run
    // out, so the fade stands at its start. It is half done after 90 frames and over after 105.
    Frames(60);
    EXPECT_EQ(Scale(), 1);
    EXPECT_NEAR(panel.alpha, 0, 0.01f);
    Frames(15);
    EXPECT_NEAR(panel.alpha, 0.5f, 0.01f);
    EXPECT_EQ(finished, 0);
    Frames(15);
    EXPECT_EQ(panel.alpha, 1);
    EXPECT_EQ(finished, 1);
    EXPECT_FALSE(sequence.IsPlaying());

    // The length follows later changes: 3 for the growing and 0.5 for the pause, while the
    // inactive fade counts for nothing.
    sequence.First<ScaleFeedback>()->duration = 3;
    sequence.Step(2).active = false;
    EXPECT_FLOAT_EQ(sequence.TotalDuration(), 3.5f);
}

TEST_F(FeedbackTest, WhoWaitsForItFindsItOver)
{
    // This is 22.2 frames, so the end falls between two frames; the scale must still land on
    // exactly 1.
    Step<ScaleFeedback>(0, 0.37f);
    Waiter& waiter = object.AddComponent<Waiter>();
    Frames(1);
    waiter.StartRoutine(waiter.WaitFor(&sequence));
    Frames(60);
    EXPECT_EQ(waiter.scales, (std::vector<float>{1, 1}));
}

TEST_F(FeedbackTest, StartsAgainFromTheAuthoredValueAndStopsWhereItIs)
{
    object.SetLocalScale(Vec3(2));
    auto& punch = Step<ScaleFeedback>(0, 1);
    // from and to now act as factors on the authored scale of 2: it starts at 2, passes 2.5
    // halfway and ends at 3. Starting again halfway must not take the 2.5 as the new base, or each
    // round would grow further.
    punch.relative = true;
    punch.from = Vec3(1);
    punch.to = Vec3(1.5f);
    for (int i = 0; i < 3; ++i) {
        sequence.Play();
        Frames(30);
    }
    EXPECT_NEAR(Scale(), 2.5f, 0.02f);
    sequence.Stop();
    Frames(30);
    EXPECT_NEAR(Scale(), 2.5f, 0.02f);
    sequence.Play();
    EXPECT_EQ(Scale(), 2);
    Frames(60);
    EXPECT_EQ(Scale(), 3);
}

TEST_F(FeedbackTest, RunsInRealTimeWhileTheGameStands)
{
    Step<ScaleFeedback>(0, 0.5f);
    auto& other = world.AddObject("Other").AddComponent<FeedbackSequence>();
    other.realTime = true;
    other.Add<ScaleFeedback>().duration = 0.5f;
    // With time standing still, sequence sets its starting scale of 0 and stays there, still
    // playing, while other runs through its half second.
    world.GetTime().SetScale(0);
    Frames(1);
    sequence.Play();
    other.Play();
    Frames(60);
    EXPECT_EQ(Scale(), 0);
    EXPECT_TRUE(sequence.IsPlaying());
    EXPECT_EQ(other.Object().LocalScale().x, 1);
    EXPECT_FALSE(other.IsPlaying());
}

TEST_F(FeedbackTest, HarmlessWhereNothingShows)
{
    auto& hide = Step<ActiveFeedback>(0.1f, 0);
    hide.state = false;
    Step<ScaleFeedback>(0, 0.5f);
    sequence.Play();
    Frames(60); // hides itself in the middle
    EXPECT_FALSE(object.IsActive());
    EXPECT_FALSE(sequence.IsPlaying());
    // The object is hidden now, so neither the whole sequence nor a single step may set it
    // playing.
    sequence.Play();
    sequence.Step(1).Play({}, 1);
    EXPECT_FALSE(sequence.IsPlaying());

    object.SetActive(true);
    auto& raised = Step<EventFeedback>(0.1f, 0);
    // Destroys the object from inside an event of its own sequence. Afterwards object, sequence
    // and the steps must not be touched, so the test asks only the world.
    raised.Raised.Add(&object, [this] { object.Destroy(); });
    hide.active = false;
    sequence.Play();
    Frames(60);
    EXPECT_EQ(world.Find<FeedbackSequence>(), nullptr);
}

TEST_F(FeedbackTest, OneStepAloneCarriesToADestination)
{
    SceneObject& cannon = world.AddObject("Cannon");
    cannon.SetPosition({4, 0, 0});
    // A step played alone skips its delay: with these 9 seconds the button would not have moved
    // within 30 frames. The text step beside it must stay silent.
    auto& carry = Step<PositionFeedback>(9, 0.5f);
    carry.destination = cannon;
    Step<FloatingTextFeedback>(0, 0);
    carry.Play({}, 1);
    Frames(30);
    EXPECT_EQ(object.Position(), cannon.Position());
    EXPECT_EQ(world.Find<WorldText>(), nullptr);
}

TEST_F(FeedbackTest, SpeaksAndSoundsWhereItIsPlayed)
{
    Step<FloatingTextFeedback>(0, 0).look.seconds = 0.5f;
    Step<FloatingTextFeedback>(0.75f, 0).look.text = "Wow";
    Step<SoundFeedback>(0, 0).clip = std::make_shared<Effect>();
    EXPECT_EQ(sequence.Last<FloatingTextFeedback>()->look.text, "Wow");

    // The number given here is shown as a whole number by the step that has no text of its own, so
    // 12.4 reads "12".
    sequence.Play({3, 0, 0}, 12.4f);
    const WorldText* text = world.Find<WorldText>();
    ASSERT_TRUE(text);
    EXPECT_EQ(text->text, "12");
    EXPECT_EQ(text->Object().Position().x, 3);
    EXPECT_EQ(world.Find<AudioSource>()->Object().Position().x, 3);
    // After 40 frames, 0.67 seconds, the first text has passed its 0.5 seconds and the second, due
    // at 0.75, has not come. Ten more frames pass that point.
    Frames(40);
    EXPECT_EQ(world.Find<WorldText>(), nullptr); // faded
    Frames(10);
    EXPECT_EQ(world.Find<WorldText>(), text); // the same one again
    EXPECT_EQ(text->text, "Wow");
}

TEST_F(FeedbackTest, WritesWordsAboveEachOther)
{
    FloatingText::Look look;
    look.size = 0.5f;
    // Without drift, the heights read at the end are those at which the words were placed.
    look.way = Vec3(0);
    look.text = "Pow!";
    for (const float x : {0.0f, 0.0f, 0.8f, 2.0f}) { // where the third comes, the second ends
        world.System<FloatingTexts>().Show(look, {x, 1, 0});
        Frames(12);
    }
    std::vector<float> heights;
    for (const WorldText* text : world.FindAll<WorldText>())
        heights.push_back(text->Object().Position().y);
    std::sort(heights.begin(), heights.end());
    // Words that would cover others move up by their size of 0.5, giving 1, 1.5 and 2, while those
    // at x = 2 are clear of the pile and stay at 1.
    EXPECT_EQ(heights, (std::vector<float>{1, 1, 1.5f, 2}));
}

TEST_F(FeedbackTest, KeepsPilesOfWordsAwayFromTheEye)
{
    SceneObject& eye = world.AddObject("Eye");
    eye.AddComponent<Camera>();
    eye.SetPosition({0, 10, -8});
    // Looks down at the button from above and behind. Seen from here, a pile growing straight up
    // would come nearer to the eye with each word, which is what the test rules out.
    eye.SetRotation(glm::angleAxis(glm::radians(50.0f), Right));
    auto& words = Step<FloatingTextFeedback>(0, 0);
    words.look.text = "A fresh bat!";
    words.look.way = Vec3(0);
    // Measures depth along the view direction, not straight distance, so words higher or further
    // aside in the same plane count as equally near.
    const auto nearest = [&] {
        float distance = 1000;
        for (const WorldText* text : world.FindAll<WorldText>())
            distance = std::min(
                distance, glm::dot(text->Object().Position() - eye.Position(), eye.Rotation() * Forward));
        return distance;
    };
    sequence.Play();
    Frames(1);
    const float first = nearest();
    for (int i = 0; i < 9; ++i)
        sequence.Play();
    EXPECT_EQ(world.FindAll<WorldText>().size(), 10u);
    EXPECT_NEAR(nearest(), first, 0.01f);

    words.oneAtATime = true;
    for (int i = 0; i < 9; ++i)
        sequence.Play();
    // Ten words are up already; the nine plays add only one more, where without oneAtATime there
    // would be 19.
    EXPECT_EQ(world.FindAll<WorldText>().size(), 11u);
}

} // namespace
