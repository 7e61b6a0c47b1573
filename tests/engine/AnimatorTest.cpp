#include "engine/animation/Animator.h"
#include "engine/animation/ClipCall.h"
#include "engine/scene/World.h"

#include <gtest/gtest.h>

using namespace Engine;

namespace {

std::vector<std::string> heard;

class Publisher : public StateBehaviour
{
public:
    std::string name;
    std::function<void(Animator&)> onEnter, onNearEnd, onExit;
    bool hasFired = false;

    void OnEnter(Animator& animator, float length) override
    {
        heard.push_back(name + " enter " + std::to_string(std::lround(length * 100)));
        hasFired = false;
        if (onEnter)
            onEnter(animator);
    }
    void OnUpdate(Animator& animator, float time) override
    {
        if (time < 1 || std::exchange(hasFired, true))
            return;
        heard.push_back(name + " end");
        if (onNearEnd)
            onNearEnd(animator);
    }
    void OnExit(Animator& animator) override
    {
        heard.push_back(name + " exit");
        if (onExit)
            onExit(animator);
    }
    void Describe(Fields&) override {}
};
const RegisterAsset<Publisher> registration("TestPublisher");

struct Striker
{
    virtual ~Striker() = default;
    virtual void OnStrike() = 0;
};
class Boxer : public Component, public Striker
{
public:
    std::vector<uint64_t> frames;
    std::function<void()> onStrike;
    void OnStrike() override
    {
        frames.push_back(GetWorld().GetTime().FrameNumber());
        if (onStrike)
            onStrike();
    }
};
const ClipCall<Striker> strike("OnTestStrike", &Striker::OnStrike);

std::shared_ptr<Clip> Turning(const std::string& name, const std::string& part, float length, bool loop,
                              float degrees, std::vector<Clip::Event> events = {})
{
    auto clip = std::make_shared<Clip>();
    clip->SetName(name);
    clip->length = length;
    clip->loop = loop;
    clip->tracks = {{part, {{}, {{0, degrees, 0, 0}}, {}}}};
    clip->events = std::move(events);
    return clip;
}

std::pair<std::string, AnimatorController::State> State(const std::string& name, std::shared_ptr<Clip> clip)
{
    AnimatorController::State state;
    state.clip = std::move(clip);
    auto publisher = std::make_shared<Publisher>();
    publisher->name = name;
    state.behaviours.push_back({publisher});
    return {name, state};
}

class AnimatorTest : public testing::Test
{
protected:
    AnimatorTest()
    {
        heard.clear();
        figure.AddChild("Hips").AddChild("Arm");
        controller->triggers = {"Attack", "Death"};
        controller->bools = {"Sit"};
        controller->ints = {"Combo"};
        controller->floats = {{"Speed", 0}};
        AnimatorController::Layer base;
        AnimatorController::State locomotion;
        locomotion.by = {"Speed"};
        locomotion.motions = {{Turning("Stand", "Hips", 1, true, 0), {0}},
                              {Turning("Run", "Hips", 0.5f, true, 40), {1}}};
        base.states = {
            {"Locomotion", locomotion},
            State("Attack", Turning("Punch", "Hips/Arm", 0.5f, false, 90,
                                    {{0.2f, "OnTestStrike", nullptr}, {0.5f, "OnTestStrike", nullptr}})),
            State("Dead", Turning("Fall", "Hips", 1, false, -90)),
            State("Sitting", Turning("Sit", "Hips", 1, true, 10))};
        base.transitions = {{{}, "Dead", {"Death"}, {}, 0},
                            {{}, "Attack", {"Attack", "Combo = 0"}, {}, 0},
                            {{"Attack"}, "Locomotion", {}, {}, 0},
                            {{"Locomotion"}, "Sitting", {"Sit"}, {}, 0},
                            {{"Sitting"}, "Locomotion", {"!Sit"}, {}, 0}};
        controller->layers = {base};
        animator.SetController(controller);
    }

    void Frames(int count)
    {
        for (int i = 0; i < count; ++i)
            world.Frame();
    }
    Publisher& PublisherOf(const std::string& name)
    {
        for (Publisher* publisher : animator.Behaviours<Publisher>())
            if (publisher->name == name)
                return *publisher;
        throw std::logic_error(name);
    }
    float Pitch(const char* part) { return ToEuler(figure.FindChild(part)->LocalRotation()).x; }

    World world;
    SceneObject& figure = world.AddObject("Figure");
    Boxer& boxer = figure.AddComponent<Boxer>();
    Animator& animator = figure.AddComponent<Animator>();
    std::shared_ptr<AnimatorController> controller = std::make_shared<AnimatorController>();
};

TEST_F(AnimatorTest, AStrikeLandsOnItsFrameAndTheStateEndsAfterItsLength)
{
    Frames(1);
    animator.SetTrigger("Attack");
    Frames(1); // enters in this frame
    const uint64_t entered = world.GetTime().FrameNumber();
    EXPECT_TRUE(animator.IsInState("Attack"));
    EXPECT_NEAR(Pitch("Hips/Arm"), 90, 0.1f);
    Frames(40);
    EXPECT_EQ(boxer.frames, (std::vector<uint64_t>{entered + 12, entered + 30}));
    EXPECT_EQ(heard, (std::vector<std::string>{"Attack enter 50", "Attack end", "Attack exit"}));
    EXPECT_TRUE(animator.IsInState("Locomotion"));
    EXPECT_NEAR(Pitch("Hips/Arm"), 0, 0.1f);
}

TEST_F(AnimatorTest, TriggersWaitForTheirTransitionOrAReset)
{
    animator.SetInt("Combo", 1);
    animator.SetTrigger("Attack");
    Frames(5);
    EXPECT_TRUE(animator.IsInState("Locomotion"));
    animator.SetInt("Combo", 0);
    Frames(1);
    EXPECT_TRUE(animator.IsInState("Attack"));
    EXPECT_FALSE(animator.GetBool("Attack"));

    animator.SetInt("Combo", 1);
    animator.SetTrigger("Attack");
    animator.ResetTrigger("Attack");
    animator.SetInt("Combo", 0);
    Frames(60);
    EXPECT_TRUE(animator.IsInState("Locomotion"));
}

TEST_F(AnimatorTest, AStateSetOffAgainAtItsEndIsEnteredAnew)
{
    PublisherOf("Attack").onNearEnd = [swings = 0](Animator& a) mutable {
        if (++swings < 3)
            a.SetTrigger("Attack");
    };
    animator.SetTrigger("Attack");
    Frames(120);
    EXPECT_EQ(std::count(heard.begin(), heard.end(), "Attack end"), 3);
    EXPECT_EQ(boxer.frames.size(), 6u);
    EXPECT_TRUE(animator.IsInState("Locomotion"));
}

TEST_F(AnimatorTest, LocomotionBlendsItsClipsAndTheirPace)
{
    animator.SetFloat("Speed", 0.5f);
    Frames(1);
    EXPECT_NEAR(Pitch("Hips"), 20, 0.1f);
    const float before = animator.StateTime();
    Frames(15);
    EXPECT_NEAR(animator.StateTime() - before, 0.25f / 0.75f, 0.001f);
    animator.SetFloat("Speed", 7);
    Frames(1);
    EXPECT_NEAR(Pitch("Hips"), 40, 0.1f);
    EXPECT_EQ(animator.GetFloat("Speed"), 7);
}

// Each callback ends the animator's course in another way; the frame must go on.
TEST_F(AnimatorTest, SurvivesWhatItsCallbacksDoToIt)
{
    const std::vector<std::function<void()>> deeds = {
        [this] { figure.SetActive(false); },
        [this] { animator.SetEnabled(false); },
        [this] { animator.Rebind(); },
        [this] { animator.Advance(0.1f); },
        [this] { animator.Play("Dead"); },
        [this] {
            auto other = std::make_shared<AnimatorController>();
            other->layers = {{"", 1, {}, {State("Other", Turning("Other", "Hips", 1, true, 5))}, {}}};
            animator.SetController(other);
        },
    };
    for (const auto& deed : deeds)
        for (const int moment : {0, 1, 2, 3}) {
            figure.SetActive(true);
            animator.SetEnabled(true);
            animator.SetController(controller);
            animator.Rebind();
            int deeds = 0;
            const auto once = [&deed, &deeds](Animator&) {
                if (++deeds == 1)
                    deed();
            };
            Publisher& attack = PublisherOf("Attack");
            (moment == 0 ? attack.onEnter : moment == 1 ? attack.onNearEnd : attack.onExit) = once;
            if (moment == 3)
                boxer.onStrike = [&once, this] { once(animator); };
            animator.SetTrigger("Attack");
            Frames(60);
            EXPECT_GE(deeds, 1) << moment;
            animator.SetController(controller);
            Publisher& over = PublisherOf("Attack");
            over.onEnter = over.onNearEnd = over.onExit = nullptr;
            boxer.onStrike = nullptr;
        }
}

TEST_F(AnimatorTest, DestroyedByItsOwnStrike)
{
    boxer.onStrike = [this] { figure.Destroy(); };
    const Ref<Animator> held = &animator;
    animator.SetTrigger("Attack");
    Frames(60);
    EXPECT_FALSE(held);
}

TEST_F(AnimatorTest, ForgetsWhenItsObjectGoesAndSleepsWhenItAloneIsOff)
{
    animator.SetBool("Sit", true);
    Frames(10);
    ASSERT_TRUE(animator.IsInState("Sitting"));
    const float time = animator.StateTime();
    animator.SetEnabled(false);
    Frames(10);
    animator.SetEnabled(true);
    EXPECT_EQ(animator.StateTime(), time);
    EXPECT_TRUE(animator.IsInState("Sitting"));

    animator.SetEnabled(false); // it does not hear its object go
    figure.SetActive(false);
    figure.SetActive(true);
    animator.SetEnabled(true);
    Frames(1);
    EXPECT_TRUE(animator.IsInState("Locomotion"));
    EXPECT_FALSE(animator.GetBool("Sit"));
}

TEST_F(AnimatorTest, StandsStillWithTheGameButTakesItsPose)
{
    Frames(3);
    const float time = animator.StateTime();
    world.GetTime().SetScale(0);
    animator.SetTrigger("Attack");
    Frames(60);
    EXPECT_EQ(animator.StateTime(), time);
    EXPECT_TRUE(animator.IsInState("Locomotion"));
}

TEST_F(AnimatorTest, AnOverrideOfTheSameStatesGoesOnWhereItWas)
{
    animator.SetBool("Sit", true);
    Frames(10);
    Publisher& sitting = PublisherOf("Sitting");
    const float time = animator.StateTime();
    auto seated = std::make_shared<AnimatorOverride>();
    seated->base = controller;
    seated->clips = {{"Sit", Turning("Sit on a throne", "Hips", 1, true, 25)}};
    animator.SetController(seated);
    EXPECT_EQ(&PublisherOf("Sitting"), &sitting);
    EXPECT_EQ(animator.StateTime(), time);
    animator.Advance(0);
    EXPECT_NEAR(Pitch("Hips"), 25, 0.1f);
}

TEST_F(AnimatorTest, UpperLayersLieOverLowerOnesByWeightAndPart)
{
    AnimatorController::Layer aim;
    aim.weight = 0;
    aim.mask = {"Hips/Arm"};
    auto aiming = Turning("Aim", "Hips/Arm", 1, true, 60);
    aiming->tracks.push_back({"Hips", {{}, {{0, 60, 0, 0}}, {}}}); // kept out by the mask
    aim.states = {{"Nothing", {}}, {"Aiming", {}}};
    aim.states[1].second.clip = aiming;
    auto layered = std::make_shared<AnimatorController>(*controller);
    layered->layers.push_back(aim);
    animator.SetController(layered);

    animator.Play("Aiming");
    Frames(2);
    EXPECT_NEAR(Pitch("Hips/Arm"), 0, 0.1f);
    animator.SetLayerWeight(1, 0.5f);
    Frames(1);
    EXPECT_NEAR(Pitch("Hips/Arm"), 30, 0.1f);
    EXPECT_NEAR(Pitch("Hips"), 0, 0.1f);
    animator.SetLayerWeight(1, 1);
    animator.Play("Nothing");
    Frames(2);
    EXPECT_NEAR(Pitch("Hips/Arm"), 0, 0.1f);
}

TEST_F(AnimatorTest, AFigurePutOnLaterIsMovedToo)
{
    animator.SetBool("Sit", true);
    Frames(2);
    figure.FindChild("Hips")->Destroy();
    SceneObject& hips = figure.AddChild("Hips");
    hips.SetLocalRotation(FromEuler({0, 90, 0})); // its clips turn it around this
    Frames(2);
    EXPECT_NEAR(AngleBetween(hips.Forward(), FromEuler({0, 90, 0}) * FromEuler({10, 0, 0}) * Forward), 0,
                0.1f);
}

// Limbs are moved when somebody looks: that mustn't show.
TEST_F(AnimatorTest, StandsTheSameWhetherOrNotItWasWatched)
{
    AnimatorController::Layer aim;
    aim.states = {{"Nothing", {}}, {"Aiming", {}}};
    aim.states[1].second.clip = Turning("Aim", "Hips/Arm", 1, true, 60);
    aim.transitions = {{{"Nothing"}, "Aiming", {"Sit"}, {}, 0.2f},
                       {{"Aiming"}, "Nothing", {"!Sit"}, {}, 0.2f}};
    auto blended = std::make_shared<AnimatorController>(*controller);
    for (auto& transition : blended->layers[0].transitions)
        transition.blend = 0.15f;
    blended->layers.push_back(aim);
    SceneObject& twin = world.AddObject("Twin");
    SceneObject& arm = twin.AddChild("Hips").AddChild("Arm");
    std::array<Animator*, 2> both = {&animator, &twin.AddComponent<Animator>()};
    for (Animator* each : both)
        each->SetController(blended);

    for (int frame = 0; frame < 200; ++frame) {
        for (Animator* each : both) {
            each->SetFloat("Speed", static_cast<float>(frame % 50) / 50);
            each->SetBool("Sit", frame % 60 > 30);
            if (frame % 45 == 20)
                each->SetTrigger("Attack");
            if (frame % 35 == 0)
                each->SetLayerWeight(1, static_cast<float>(frame % 3) / 2);
        }
        world.Frame();
        const Quat watched = figure.FindChild("Hips/Arm")->Rotation();
        if (frame % 17 == 0) {
            EXPECT_EQ(arm.Rotation(), watched) << frame;
        }
    }
}

} // namespace
