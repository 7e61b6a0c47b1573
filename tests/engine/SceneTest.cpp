#include "engine/scene/Pace.h"
#include "engine/scene/Pause.h"
#include "engine/scene/PerWorld.h"

#include <gtest/gtest.h>

using namespace Engine;

namespace {

std::vector<std::string> calls;

struct Spoken
{
    virtual ~Spoken() = default;
    virtual std::string Word() const = 0;
};

class Talker : public Component, public Spoken
{
public:
    explicit Talker(std::string name = "life") : name(std::move(name)) {}
    void OnCreated() override { Say("created"); }
    void OnEnabled() override { Say("enabled"); }
    void OnStart() override { Say("start"); }
    void OnUpdate() override { Say("update"); }
    void OnLateUpdate() override { Say("late"); }
    void OnDisabled() override { Say("disabled"); }
    void OnDestroyed() override { Say("destroyed"); }
    std::string Word() const override { return name; }
    void Say(const std::string& what) { calls.push_back(name + " " + what); }
    std::string name;
};

class First : public Talker
{
public:
    static constexpr int CreationOrder = -10;
    First() : Talker("first") {}
};

class Silent : public Component
{
};

class Runner : public Component
{
public:
    int steps = 0;
    bool nestedEnded = false;

    Routine Count()
    {
        for (;;) {
            ++steps;
            co_await NextFrame();
        }
    }
    Routine StopMyself()
    {
        ++steps;
        Object().SetActive(false);
        ++steps; // the segment goes on to its next wait
        co_await NextFrame();
        steps += 100;
    }
    Routine Nested()
    {
        co_await StopMyself();
        nestedEnded = true;
    }
    RoutineOf<int> Answer(int frames)
    {
        for (int i = 0; i < frames; ++i)
            co_await NextFrame();
        co_return frames;
    }
    Routine Ask()
    {
        const int answer = co_await Answer(3);
        steps = answer;
    }
    Routine Fail()
    {
        co_await NextFrame();
        throw std::runtime_error("tripped");
    }
    Routine Catch()
    {
        try {
            co_await Fail();
        } catch (const std::runtime_error&) {
            steps = 7;
        }
    }
    Routine WaitSeconds(float seconds, bool real)
    {
        if (real)
            co_await RealSeconds(seconds);
        else
            co_await Seconds(seconds);
        ++steps;
    }
};

struct SceneTest : testing::Test
{
    SceneTest() { calls.clear(); }
    World world;
};

using Calls = std::vector<std::string>;

} // namespace

TEST_F(SceneTest, HooksComeInTheOrderOfALife)
{
    {
        World::Building building(world);
        SceneObject& object = world.AddObject("A");
        object.AddComponent<Talker>("a");
        object.AddChild("B").AddComponent<First>();
        EXPECT_TRUE(calls.empty());
    }
    EXPECT_EQ(calls, (Calls{"first created", "first enabled", "a created", "a enabled"}));
    calls.clear();
    world.Frame();
    EXPECT_EQ(calls, (Calls{"first start", "a start", "a update", "first update", "a late", "first late"}));
    calls.clear();
    SceneObject& object = *world.ActiveScene().Roots().front();
    object.SetActive(false);
    object.SetActive(true);
    object.Destroy();
    EXPECT_EQ(calls, (Calls{"a disabled", "first disabled", "first enabled", "a enabled", "a disabled",
                            "first disabled", "a destroyed", "first destroyed"}));
}

TEST_F(SceneTest, InactiveFromTheStartIsCreatedAtItsFirstActivation)
{
    SceneObject& object = world.AddObject("A", false);
    object.AddChild("B").AddComponent<Talker>("b");
    world.Frame();
    EXPECT_TRUE(calls.empty());
    object.SetActive(true);
    EXPECT_EQ(calls, (Calls{"b created", "b enabled"}));
}

TEST_F(SceneTest, ReferencesReadAsNoneOnceTheTargetIsDestroyed)
{
    SceneObject& object = world.AddObject("A");
    Ref<SceneObject> held(object);
    Ref<Spoken> word(object.AddChild("B").AddComponent<Talker>("b"));
    EXPECT_EQ(word->Word(), "b");
    object.Destroy();
    EXPECT_FALSE(held);
    EXPECT_FALSE(word);
    EXPECT_THROW(word->Word(), std::logic_error);
}

namespace {

// Takes its parent along, out of a hook of its own.
class Avenger : public Component
{
public:
    explicit Avenger(Hook when) : when_(when) {}
    void OnStart() override { Act(Hook::Start); }
    void OnUpdate() override { Act(Hook::Update); }
    void OnLateUpdate() override { Act(Hook::LateUpdate); }

private:
    void Act(Hook now)
    {
        if (now == when_)
            Object().Parent()->Destroy();
    }
    Hook when_;
};

} // namespace

TEST_F(SceneTest, AnObjectMayBeDestroyedByItsChildsHook)
{
    for (const Hook when : {Hook::Start, Hook::Update, Hook::LateUpdate}) {
        SceneObject& object = world.AddObject("A");
        auto& before = object.AddComponent<Talker>("a");
        object.AddChild("B").AddComponent<Avenger>(when);
        auto& behind = object.AddChild("C").AddComponent<Talker>("c");
        const Ref<Component> held[] = {before, behind};
        calls.clear();
        world.Frame();
        EXPECT_FALSE(held[0]);
        EXPECT_FALSE(held[1]);
        EXPECT_EQ(calls.back(), "c destroyed");
        world.Frame();
        EXPECT_EQ(calls.back(), "c destroyed");
    }
}

TEST_F(SceneTest, NothingIsLeftOfWhatJoinsADestroyedObject)
{
    SceneObject& gone = world.AddObject("Gone");
    SceneObject& late = world.AddObject("Late");
    const Ref<Talker> held(late.AddComponent<Talker>("late"));
    gone.Destroy();
    late.SetParent(&gone);
    gone.SetSiblingIndex(0);
    gone.Persist();
    EXPECT_FALSE(held);
    world.Frame();
    world.Frame();
    EXPECT_EQ(calls.back(), "late destroyed");
    EXPECT_EQ(world.ActiveScene().CountObjects() + world.PersistentScene().CountObjects(), 0u);
}

TEST_F(SceneTest, ComponentsAreFoundByClassAndInterface)
{
    SceneObject& object = world.AddObject("A");
    object.AddComponent<Silent>();
    SceneObject& child = object.AddChild("B", false);
    auto& life = child.AddComponent<Talker>("b");
    EXPECT_EQ(object.Find<Spoken>(), nullptr);
    EXPECT_EQ(object.FindInChildren<Spoken>(), &life);
    EXPECT_EQ(object.FindInChildren<Spoken>(false), nullptr);
    EXPECT_NE(child.FindInParents<Silent>(), nullptr);
    EXPECT_EQ(world.FindAll<Talker>().size(), 0u);
    EXPECT_EQ(world.FindAll<Talker>(true).size(), 1u);
}

TEST_F(SceneTest, ARoutineThatDeactivatesItsObjectStopsThere)
{
    auto& runner = world.AddObject("A").AddComponent<Runner>();
    const RoutineHandle handle = runner.StartRoutine(runner.Nested());
    EXPECT_EQ(runner.steps, 2);
    EXPECT_FALSE(handle.IsRunning());
    runner.Object().SetActive(true);
    for (int i = 0; i < 3; ++i)
        world.Frame();
    EXPECT_EQ(runner.steps, 2);
    EXPECT_FALSE(runner.nestedEnded);
    EXPECT_EQ(world.GetRoutines().Count(), 0u);
}

TEST_F(SceneTest, RoutinesWaitReturnAndFail)
{
    auto& runner = world.AddObject("A").AddComponent<Runner>();
    runner.StartRoutine(runner.Ask());
    for (int i = 0; i < 4; ++i)
        world.Frame();
    EXPECT_EQ(runner.steps, 3);
    runner.StartRoutine(runner.Catch());
    world.Frame();
    world.Frame();
    EXPECT_EQ(runner.steps, 7);
    runner.steps = 0;
    runner.SetEnabled(false); // does not end routines
    RoutineHandle counting = runner.StartRoutine(runner.Count());
    for (int i = 0; i < 4; ++i)
        world.Frame();
    EXPECT_EQ(runner.steps, 5); // once at once, then in each frame
    counting.Stop();
    world.Frame();
    EXPECT_EQ(runner.steps, 5);
}

TEST_F(SceneTest, TimeScaleZeroStopsGameTimeOnly)
{
    auto& runner = world.AddObject("A").AddComponent<Runner>();
    world.GetTime().SetScale(0);
    runner.StartRoutine(runner.WaitSeconds(0.5f, false));
    runner.StartRoutine(runner.WaitSeconds(0.5f, true));
    for (int i = 0; i < 60; ++i)
        world.Frame();
    EXPECT_EQ(runner.steps, 1);
    world.GetTime().SetScale(1);
    for (int i = 0; i < 29; ++i)
        world.Frame();
    EXPECT_EQ(runner.steps, 1);
    world.Frame();
    EXPECT_EQ(runner.steps, 2);
}

TEST_F(SceneTest, TimeStandsWhileAnybodyHoldsItUnlessItMustRun)
{
    Time& time = world.GetTime();
    time.SetScale(0.5f);
    Pause first, second;
    first.Hold();
    second.Hold();
    second.Hold();
    first.Release();
    EXPECT_EQ(time.Scale(), 0);
    {
        const NoPause match;
        EXPECT_EQ(time.Scale(), 0.5f);
    }
    EXPECT_EQ(time.Scale(), 0);
    second.Release();
    EXPECT_EQ(time.Scale(), 0.5f);
}

TEST_F(SceneTest, MovingBetweenParentsKeepsTheWorldPose)
{
    SceneObject& a = world.AddObject("A");
    a.SetPose({1, 2, 3}, FromEuler({0, 90, 0}));
    a.SetLocalScale(Vec3(2));
    SceneObject& b = a.AddChild("B");
    b.SetLocalPosition({0, 0, 1});
    EXPECT_NEAR(b.Position().x, 3, 1e-5);
    b.SetParent(nullptr);
    EXPECT_NEAR(b.LocalPosition().x, 3, 1e-5);
    EXPECT_NEAR(b.LocalScale().x, 2, 1e-5);
    EXPECT_NEAR(b.Forward().x, 1, 1e-5);
}

namespace {

class Subscriber : public Component
{
public:
    Event<int>* event = nullptr;
    int heard = 0;
    void Hear(int value) { heard += value; }
    void DestroyMe(int) { Object().Destroy(); }
    void AddAnother(int) { event->Add(this, &Subscriber::Hear); }
    void Throw() { throw std::runtime_error("no"); }
};

} // namespace

TEST_F(SceneTest, EventsDispatchOverASnapshotAndEndWithTheirSubscriber)
{
    Event<int> event;
    auto& a = world.AddObject("A").AddComponent<Subscriber>();
    auto& b = world.AddObject("B").AddComponent<Subscriber>();
    a.event = &event;
    event.Add(&a, &Subscriber::Throw);
    event.Add(&a, &Subscriber::AddAnother);
    event.Add(&b, &Subscriber::Hear);
    event.Add(&b, &Subscriber::DestroyMe);
    event.Add(&b, &Subscriber::Hear); // gone before its turn
    event(5);
    EXPECT_EQ(a.heard, 0); // joined while the event was raised
    EXPECT_EQ(b.heard, 5);
    event.Remove(&a, &Subscriber::AddAnother);
    event(1);
    EXPECT_EQ(a.heard, 1);
}

namespace {

// Saves itself from its parent's end.
class Fugitive : public Talker
{
public:
    explicit Fugitive(bool waits) : Talker("fugitive"), waits_(waits) {}
    void OnDisabled() override { Flee(!waits_); }
    void OnDestroyed() override { Flee(waits_); }
    void OnTreeChanged(SceneObject*, bool) override { throw std::runtime_error("caught"); }

private:
    void Flee(bool now)
    {
        if (now)
            Object().SetParent(nullptr);
    }
    bool waits_;
};

struct Faulty : System
{
    int frames = 0;
    void BeginFrame() override
    {
        ++frames;
        throw std::runtime_error("no");
    }
};

} // namespace

TEST_F(SceneTest, WhoLeavesItsParentInTimeLivesOn)
{
    for (const bool waits : {false, true}) {
        SceneObject& parent = world.AddObject("Parent");
        const Ref<Fugitive> fugitive(parent.AddChild("Child").AddComponent<Fugitive>(waits));
        world.Frame();
        parent.Destroy();
        calls.clear();
        world.Frame();
        EXPECT_EQ(calls, waits ? Calls{} : (Calls{"fugitive update", "fugitive late"}));
        EXPECT_EQ(!fugitive, waits) << "too late once the end began";
        EXPECT_EQ(world.ActiveScene().CountObjects(), waits ? 0u : 1u);
        if (fugitive)
            fugitive->Object().Destroy();
    }
}

TEST_F(SceneTest, AFrameThatEndsTheGameStillFindsEverythingInPlace)
{
    struct Leaver : Component
    {
        void OnUpdate() override { GetWorld().Quit(); }
        void OnLateUpdate() override { calls.push_back("late"); }
        void OnApplicationQuit() override { calls.push_back("quit"); }
    };
    world.AddObject("Leaver").AddComponent<Leaver>();
    world.Frame();
    world.Quit();
    EXPECT_EQ(calls, (std::vector<std::string>{"late", "quit"}));
}

TEST_F(SceneTest, AFailingSystemStopsNobody)
{
    auto& faulty = world.System<Faulty>();
    world.AddObject("A").AddComponent<Talker>("a");
    world.Frame();
    world.Frame();
    EXPECT_EQ(faulty.frames, 2);
    EXPECT_EQ(calls.back(), "a late");
}

TEST_F(SceneTest, WorldsLiveSideBySide)
{
    static PerWorld<int> number;
    struct Asker : Component
    {
        World* seen = nullptr;
        int number_ = 0;
        void OnUpdate() override
        {
            seen = &World::Get();
            number_ = number.Get();
        }
    };
    number.Set(1);
    auto other = std::make_unique<World>();
    auto& here = world.AddObject("A").AddComponent<Asker>();
    auto& there = other->AddObject("A").AddComponent<Asker>();
    {
        const World::Inside inside(*other);
        number.Set(2);
    }
    world.Frame();
    other->Frame();
    EXPECT_EQ(here.seen, &world);
    EXPECT_EQ(there.seen, other.get());
    EXPECT_EQ(here.number_, 1);
    EXPECT_EQ(there.number_, 2);
    other.reset();
    EXPECT_EQ(&World::Get(), &world);
}

TEST_F(SceneTest, APacedWorldKeepsRealTime)
{
    Pace pace;
    const auto start = std::chrono::steady_clock::now();
    while (world.GetTime().Real() < 0.2)
        pace.Play(world);
    const std::chrono::duration<double> taken = std::chrono::steady_clock::now() - start;
    EXPECT_GT(taken.count(), 0.19);
    // After a pause of the machine it catches up in one go.
    EXPECT_LE(static_cast<double>(world.GetTime().FrameNumber()), taken.count() * 60 + 1);
}

TEST_F(SceneTest, WorldsThatShareACoreTakeTurns)
{
    std::vector<double> turns;
    for (int port = 7001; port <= 7040; ++port)
        turns.push_back(Pace::TurnOf(port));
    std::ranges::sort(turns);
    for (size_t i = 1; i < turns.size(); ++i)
        EXPECT_GT(turns[i] - turns[i - 1], 0.0001) << i;

    // Frames come at their turn, as soon as the machine is free.
    for (const int port : {7001, 7005}) { // half a frame apart
        double soonest = 1;
        for (int i = 0; i < 600 && soonest >= 0.004; ++i) {
            Pace pace(port);
            pace.Play(world);
            timespec now{};
            clock_gettime(CLOCK_BOOTTIME, &now);
            const double past = static_cast<double>(now.tv_nsec) * 1e-9 - Pace::TurnOf(port);
            soonest = std::min(soonest, std::fmod(past + Time::FrameSeconds, Time::FrameSeconds));
        }
        EXPECT_LT(soonest, 0.004) << port;
    }
}
