/*
 * Tests the shared building blocks of the game: service lookup, ids, events, states, singletons,
 * trackers, routines and animation callbacks. The helper types append a line to one global log
 * when they are called, and the tests compare that log with the expected order. Much of the
 * checking concerns what happens when something is changed, removed or destroyed in the middle of
 * a call. Tests that create scene objects use the CoreTest fixture for its world, while the event
 * and state machine tests need none.
 */
#include "engine/animation/Animator.h"
#include "engine/scene/World.h"
#include "game/core/AnimEventPublisher.h"
#include "game/core/CoroutinesHandler.h"
#include "game/core/EventAggregator.h"
#include "game/core/ServiceRoster.h"
#include "game/core/SimpleIdGeneratorService.h"
#include "game/core/Singleton.h"
#include "game/core/StateMachine.h"
#include "game/core/Tracker.h"
#include "game/core/events/ApplicationEvents.h"

#include <gmock/gmock.h>

using namespace Tovak;
using testing::ElementsAre;

namespace {

// Shared by the whole file, so each test that reads it must start with it empty. The fixture
// clears it in its constructor; tests without the fixture clear it themselves.
std::vector<std::string> calls;

struct CoreTest : testing::Test
{
    CoreTest() { calls.clear(); }
    Engine::World world;
};

struct INamed : IService
{
    virtual std::string Name() const = 0;
};

// The service is not the first base, as with components.
struct Named : Engine::Trackable, INamed
{
    explicit Named(std::string name) : name(std::move(name)) {}
    std::string Name() const override { return name; }
    void Dispose() override { calls.push_back("disposed " + name); }
    std::string name;
};

} // namespace

TEST_F(CoreTest, ServicesAreFoundReplacedAndRemovedByTheirInterface)
{
    EXPECT_FALSE(ServiceProvider::ContainsService<INamed>());
    try {
        // Nothing has been registered for this interface, and Service throws in that case, whereas
        // FindService gives a null pointer.
        Service<ITracker<Named>>();
        FAIL();
    } catch (const std::runtime_error& error) {
        EXPECT_THAT(error.what(), testing::StartsWith("Could not locate service-> Tovak::ITracker<"));
    }
    ServiceProvider::AddOrReplaceService<INamed>(std::make_shared<Named>("a"));
    auto b = std::make_unique<Named>("b");
    // Passed as a raw pointer, the service stays owned by b. Replacing the earlier service
    // disposes it, which logs "disposed a".
    ServiceProvider::AddOrReplaceService<INamed>(b.get());
    ServiceProvider::AddOrReplaceService<INamed>(b.get()); // disposed, and kept
    EXPECT_THAT(calls, ElementsAre("disposed a", "disposed b"));
    EXPECT_EQ(Service<INamed>().Name(), "b");

    b.reset(); // a component that went with its scene
    // The registration outlives the object: ContainsService still sees the entry, while
    // FindService notices that the object is gone.
    EXPECT_TRUE(ServiceProvider::ContainsService<INamed>());
    EXPECT_EQ(ServiceProvider::FindService<INamed>(), nullptr);
    ServiceProvider::RemoveService<INamed>();
    // Removing twice does no harm. The count of 2 below also shows that the destroyed service was
    // not disposed again.
    ServiceProvider::RemoveService<INamed>();
    EXPECT_FALSE(ServiceProvider::ContainsService<INamed>());
    EXPECT_EQ(calls.size(), 2u);
}

TEST_F(CoreTest, ServicesAreMadeInOneOrderWhoeverOffersThem)
{
    struct IEarly : INamed
    {
    };
    struct ILate : INamed
    {
    };
    struct IExtra : INamed
    {
    };
    // One class serves all three interfaces, and its constructor logs the given name, so the log
    // shows when each factory ran.
    struct Made : IEarly, ILate, IExtra
    {
        explicit Made(const char* name) { calls.emplace_back(name); }
        std::string Name() const override { return ""; }
    };
    ServiceRoster roster(world.AddObject("Game"));
    roster.Add<IExtra>([] { return std::make_shared<Made>("extra"); });
    roster.Add<ILate>([] { return std::make_shared<Made>("late"); });
    roster.Add<IEarly>([] { return std::make_shared<Made>("early"); });
    // The order of this list decides, not the order of the Add calls. ITracker<Named> has no
    // factory and is passed over; IExtra was offered but is not listed, so it is made after the
    // rest.
    roster.RegisterInOrder<IEarly, ITracker<Named>, ILate>();
    EXPECT_THAT(calls, ElementsAre("early", "late", "extra"));
}

TEST_F(CoreTest, IdsStartAtOneAndWrapToZero)
{
    SimpleIdGeneratorService ids;
    EXPECT_EQ(ids.GetId(), 1);
    // The first call gave 1, so these 65534 calls give 2 to 65535 and the next one wraps to 0.
    for (int i = 0; i < 65534; ++i)
        ids.GetId();
    EXPECT_EQ(ids.GetId(), 0);
    ids._Reset();
    EXPECT_EQ(ids.GetId(), 1);
}

namespace {

// Subscribes itself to the hub event only. Pause events reach it just when a test subscribes it to
// them, and the handler for each event logs the listener's name.
struct Listener : ISubscriber<OnHubEnterEventArgs>, ISubscriber<OnApplicationPauseEventArgs>
{
    Listener(EventAggregator& hub, std::string name) : hub(hub), name(std::move(name))
    {
        hub.Subscribe<OnHubEnterEventArgs>(this);
    }
    void Handler(const void*, const OnHubEnterEventArgs&) override
    {
        calls.push_back(name);
        // The action is taken out before it runs, so it happens once even if it throws or
        // publishes again.
        if (auto once = std::exchange(onCall, {}))
            once();
    }
    void Handler(const void*, const OnApplicationPauseEventArgs& e) override
    {
        calls.push_back(name + (e.IsPause ? " pause" : " resume"));
    }
    EventAggregator& hub;
    std::string name;
    std::function<void()> onCall;
};

} // namespace

TEST(EventAggregatorTest, CallsTheNewestFirstWhateverChangesMeanwhile)
{
    EventAggregator hub;
    calls.clear();
    const auto publish = [&hub] {
        calls.clear();
        hub.Invoke(nullptr, OnHubEnterEventArgs{});
        // Returns a copy, so the next round can clear the log without touching this result.
        return calls;
    };
    Listener a(hub, "a"), b(hub, "b");
    auto c = std::make_unique<Listener>(hub, "c");
    EXPECT_THAT(publish(), ElementsAre("c", "b", "a"));

    std::unique_ptr<Listener> d;
    // While b is being called it leaves, d joins and another event is sent. The running round
    // still goes on to a and does not reach d; the next round starts with d, the newest, and
    // leaves b out.
    b.onCall = [&] {
        hub.Unsubscribe<OnHubEnterEventArgs>(&b);
        d = std::make_unique<Listener>(hub, "d");
        hub.Invoke(nullptr, OnApplicationPauseEventArgs{true, false}); // nobody listens
    };
    EXPECT_THAT(publish(), ElementsAre("c", "b", "a"));
    EXPECT_THAT(publish(), ElementsAre("d", "c", "a"));

    // Removing an earlier one must not bring anybody a second call.
    d->onCall = [&] { hub.Unsubscribe<OnHubEnterEventArgs>(&a); };
    // Listener a is unsubscribed by d before its turn, so it is not called although the round had
    // already begun.
    EXPECT_THAT(publish(), ElementsAre("d", "c"));
    d->onCall = [&] { c.reset(); }; // destroyed without a word
    EXPECT_THAT(publish(), ElementsAre("d"));

    // Subscriptions add up: two less one leaves b subscribed, and it is called once. The pause
    // subscription is separate and is not touched by the Unsubscribe below.
    hub.Subscribe<OnHubEnterEventArgs>(&b);
    hub.Subscribe<OnHubEnterEventArgs>(&b);
    hub.Subscribe<OnApplicationPauseEventArgs>(&b);
    hub.Unsubscribe<OnHubEnterEventArgs>(&b);
    EXPECT_THAT(publish(), ElementsAre("b", "d"));
    b.onCall = [] { throw std::runtime_error("no"); };
    // A handler's exception passes through Invoke to the caller. The hub still works afterwards,
    // and b does not throw again because its action was used up.
    EXPECT_THROW(publish(), std::runtime_error);
    EXPECT_THAT(publish(), ElementsAre("b", "d"));
}

namespace {

struct ListeningComponent : Engine::Component, ISubscriber<OnHubEnterEventArgs>
{
    void Handler(const void*, const OnHubEnterEventArgs&) override
    {
        // Logged before the victim is destroyed, so the log shows who was called and not who was
        // destroyed.
        calls.push_back(Object().Name());
        if (victim)
            victim->Object().Destroy();
    }
    // May stay unset, in which case the handler only logs.
    Engine::Ref<ListeningComponent> victim;
};

} // namespace

// Their memory stands until the frame ends.
TEST_F(CoreTest, WhoIsDestroyedIsNeitherCalledNorFoundInTheSameFrame)
{
    EventAggregator hub;
    Tracker<ListeningComponent> tracker;
    std::vector<ListeningComponent*> all;
    for (const char* name : {"a", "b", "c", "d"}) {
        all.push_back(&world.AddObject(name).AddComponent<ListeningComponent>());
        hub.Subscribe<OnHubEnterEventArgs>(all.back());
        tracker.Register(all.back());
    }
    all[0]->Remove(); // its object stays
    // The newest is called first, so d destroys c before c's turn. With a's component removed
    // beforehand, only d and b are called, and the tracker lists b and d in the order they were
    // registered.
    all[3]->victim = all[2];
    hub.Invoke(nullptr, OnHubEnterEventArgs{});
    EXPECT_THAT(calls, ElementsAre("d", "b"));
    EXPECT_THAT(tracker.GetAll(), ElementsAre(all[1], all[3]));
    EXPECT_EQ(tracker.GetFirst(), all[1]);
}

namespace {

enum class Light
{
    RED,
    GREEN,
    BLUE
};

// Logs each call it gets. The optional onEnter action runs inside OnEnter, which lets a test start
// a transition while another is still under way.
struct LoggedState : IState
{
    explicit LoggedState(std::string name) : name(std::move(name)) {}
    void OnEnter() override
    {
        calls.push_back("enter " + name);
        if (onEnter)
            onEnter();
    }
    void OnUpdate() override { calls.push_back("update " + name); }
    void OnExit() override { calls.push_back("exit " + name); }
    void Reset() override { calls.push_back("reset " + name); }
    void Dispose() override { calls.push_back("dispose " + name); }
    std::string name;
    std::function<void()> onEnter;
};

} // namespace

TEST(StateMachineTest, LeavesEntersAndNestsTransitions)
{
    calls.clear();
    StateMachine<Light> machine;
    // Before Init a change is ignored, and Update does nothing until there is a current state.
    machine.ChangeState(Light::RED); // nothing to change to yet
    const auto red = std::make_shared<LoggedState>("red"), green = std::make_shared<LoggedState>("green");
    machine.Init({{Light::RED, red}, {Light::GREEN, green}});
    machine.Update();
    EXPECT_TRUE(calls.empty());

    // Entering green at once asks for red. The inner change finishes before SetInitialState
    // returns, and the outer one must not overwrite its result: red is current and green is
    // previous.
    green->onEnter = [&] { machine.ChangeState(Light::RED); };
    machine.SetInitialState(Light::GREEN);
    EXPECT_THAT(calls, ElementsAre("enter green", "exit green", "enter red"));
    EXPECT_EQ(machine.currentStateType, Light::RED);
    EXPECT_EQ(machine.prevState, green);

    calls.clear();
    try {
        // BLUE was not given to Init, so this throws before red is left; otherwise the log checked
        // below would start with another "exit red".
        machine.ChangeState(Light::BLUE);
        FAIL();
    } catch (const std::invalid_argument& error) {
        EXPECT_STREQ(error.what(), "State of type BLUE is not present in State Machine!");
    }
    // Changing to the current state is a full transition: red is left and entered again, and
    // becomes its own predecessor.
    machine.ChangeState(Light::RED);
    EXPECT_EQ(machine.prevState, red);
    machine.Update();
    // Reset reaches every state the machine holds, not just the current one.
    machine.Reset();
    EXPECT_THAT(calls, ElementsAre("exit red", "enter red", "update red", "reset red", "reset green"));

    calls.clear();
    // After OnExit there is no current state, so Update logs nothing and the next change enters
    // red without leaving anything.
    machine.OnExit();
    machine.Update();
    machine.ChangeState(Light::RED);
    // Dispose does not call OnExit on the current state, and from then on changes and updates have
    // no effect.
    machine.Dispose();
    machine.ChangeState(Light::RED);
    machine.Update();
    EXPECT_THAT(calls, ElementsAre("exit red", "enter red", "dispose red", "dispose green"));

    // A key that was not set reads as false, and setting a key again replaces its value.
    EXPECT_FALSE(machine.GetBlackboardValue<bool>("isReplay"));
    machine.SetBlackBoardValue("isReplay", false);
    machine.SetBlackBoardValue("isReplay", true);
    EXPECT_TRUE(machine.GetBlackboardValue<bool>("isReplay"));
}

namespace {

struct Conductor : Singleton<Conductor>
{
};

} // namespace

TEST_F(CoreTest, ASingletonIsFoundOrMadeAndNeverComesBack)
{
    world.AddScene("Map");
    world.SetActiveScene(*world.FindScene("Map"));
    // The first request creates the object. It must not belong to the Map scene, since the same
    // instance is expected after that scene is unloaded.
    Conductor* made = Conductor::Instance();
    EXPECT_THAT(made->Object().Name(), testing::EndsWith("Conductor (Singleton)"));
    world.UnloadScene(*world.FindScene("Map"));
    EXPECT_EQ(Conductor::Instance(), made);
    made->Object().Destroy();
    // Once destroyed, the singleton is not made anew, and adding the component by hand does not
    // bring it back either. The steps of this test therefore depend on their order.
    EXPECT_EQ(Conductor::Instance(), nullptr);
    world.AddObject("Late").AddComponent<Conductor>();
    EXPECT_EQ(Conductor::Instance(), nullptr);
}

TEST_F(CoreTest, TrackersKeepTheOrderAndDrawEach)
{
    struct Thing : Engine::Trackable
    {
        int draws = 0;
    };
    Tracker<Thing> tracker;
    EXPECT_EQ(tracker.GetRandom(), nullptr);
    EXPECT_EQ(tracker.GetFirst(), nullptr);
    Thing things[3];
    for (Thing& thing : things)
        tracker.Register(&thing);
    // An even spread gives each of the three about 100 of the 300 draws, so asking for more than
    // 60 leaves a wide margin for chance.
    for (int i = 0; i < 300; ++i)
        ++tracker.GetRandom()->draws;
    EXPECT_THAT(things, testing::Each(testing::Field(&Thing::draws, testing::Gt(60))));
    // Registering again appends a second entry, giving 0, 1, 2, 0. Unregister takes away the first
    // match, which leaves 1, 2, 0.
    tracker.Register(&things[0]);
    tracker.Unregister(&things[0]);
    EXPECT_THAT(tracker.GetAll(), ElementsAre(&things[1], &things[2], &things[0]));
}

namespace {

Engine::Routine WaitFrames(int frames)
{
    for (int i = 0; i < frames; ++i)
        co_await Engine::NextFrame();
    calls.push_back(std::to_string(frames));
}

} // namespace

TEST_F(CoreTest, RoutineHostsEndTheirRoutines)
{
    CoroutinesHandler& host = CoroutinesHandler::Create("Resources");
    EXPECT_EQ(host.Object().Name(), "Coroutines Handler ~ Resources");
    // The routine needs two frames but its host is disposed after one. The two frames that follow
    // would have let it finish and log "2".
    host.StartRoutine(WaitFrames(2));
    world.Frame();
    host.Dispose();
    world.Frame();
    world.Frame();
    EXPECT_THAT(calls, testing::IsEmpty());
}

namespace {

struct StateListener : Engine::Trackable
{
    // The length is cut to a whole number to keep the log text simple: 2 becomes "start 2".
    void OnStart(float length) { calls.push_back("start " + std::to_string(static_cast<int>(length))); }
    void OnBeforeExit() { calls.push_back("near the end"); }
    void OnExit() { calls.push_back("exit"); }
};

} // namespace

TEST_F(CoreTest, AStateTellsOfItsEndOnceAVisit)
{
    auto& animator = world.AddObject("Unit").AddComponent<Engine::Animator>();
    AnimEventPublisher publisher;
    StateListener listener;
    publisher.OnStart.Add(&listener, &StateListener::OnStart);
    publisher.OnBeforeExit.Add(&listener, &StateListener::OnBeforeExit);
    publisher.OnExitAction.Add(&listener, &StateListener::OnExit);
    // A time of 1 is the end of the state. The first visit passes it at 1.2 and must not tell
    // again at 2.3, the second stops short at 0.9, and the third shows that exactly 1 counts.
    for (const std::vector<float>& visit : {std::vector{0.5f, 1.2f, 2.3f}, {0.9f}, {1.0f}}) {
        // Entering starts a new visit, so the end can be told again even though an earlier visit
        // has told it.
        publisher.OnEnter(animator, 2);
        for (const float time : visit)
            publisher.OnUpdate(animator, time);
        publisher.OnExit(animator);
    }
    EXPECT_THAT(calls, ElementsAre("start 2", "near the end", "exit", "start 2", "exit", "start 2",
                                   "near the end", "exit"));
}
