#include "engine/scene/World.h"

#include <benchmark/benchmark.h>

using namespace Engine;

namespace {

class Counter : public Component
{
public:
    int count = 0;
    void OnUpdate() override { ++count; }
};
class Idle : public Component
{
};

struct Answering
{
    virtual ~Answering() = default;
    virtual int Answer() = 0;
};
template <int N> class Plain : public Component
{
};
class Answerer : public Component, public Answering
{
    int Answer() override { return 1; }
};

class Waiter : public Component
{
public:
    int count = 0;
    Routine EachFrame()
    {
        for (;;) {
            ++count;
            co_await NextFrame();
        }
    }
    Routine Long() { co_await Seconds(1e9); }
};

constexpr int Many = 10000;
constexpr int ManyRoutines = 1000;

// The measure for everything below: the same objects, called over a plain array.
void VirtualCalls(benchmark::State& state)
{
    World world;
    std::vector<Component*> components;
    for (int i = 0; i < Many; ++i)
        components.push_back(&world.AddObject("O").AddComponent<Counter>());
    for (auto _ : state)
        for (Component* component : components)
            component->OnUpdate();
}

template <class Kind> void Frames(benchmark::State& state)
{
    World world;
    for (int i = 0; i < Many; ++i)
        world.AddObject("O").AddComponent<Kind>();
    world.Frame();
    for (auto _ : state)
        world.Frame();
}

void FindOfEight(benchmark::State& state, bool byClass)
{
    World world;
    SceneObject& object = world.AddObject("O");
    object.AddComponent<Plain<1>>();
    object.AddComponent<Plain<2>>();
    object.AddComponent<Plain<3>>();
    object.AddComponent<Plain<4>>();
    object.AddComponent<Plain<5>>();
    object.AddComponent<Plain<6>>();
    object.AddComponent<Plain<7>>();
    object.AddComponent<Answerer>();
    for (auto _ : state)
        if (byClass)
            benchmark::DoNotOptimize(object.Find<Answerer>());
        else
            benchmark::DoNotOptimize(object.Find<Answering>());
}
void FindByInterface(benchmark::State& state)
{
    FindOfEight(state, false);
}
void FindByClass(benchmark::State& state)
{
    FindOfEight(state, true);
}

void DynamicCast(benchmark::State& state)
{
    World world;
    Component* component = &world.AddObject("O").AddComponent<Answerer>();
    for (auto _ : state) {
        benchmark::DoNotOptimize(component);
        benchmark::DoNotOptimize(dynamic_cast<Answering*>(component));
    }
}

void RoutinesEachFrame(benchmark::State& state)
{
    World world;
    for (int i = 0; i < ManyRoutines; ++i) {
        auto& waiter = world.AddObject("O").AddComponent<Waiter>();
        waiter.StartRoutine(waiter.EachFrame());
    }
    for (auto _ : state)
        world.Frame();
}

void RoutinesThatWaitLong(benchmark::State& state)
{
    World world;
    for (int i = 0; i < Many; ++i) {
        auto& waiter = world.AddObject("O").AddComponent<Waiter>();
        waiter.StartRoutine(waiter.Long());
    }
    for (auto _ : state)
        world.Frame();
}

// What a routine's resumption is measured by.
void VirtualCallsAndQueue(benchmark::State& state)
{
    World world;
    std::vector<Component*> queue, next;
    for (int i = 0; i < ManyRoutines; ++i)
        queue.push_back(&world.AddObject("O").AddComponent<Counter>());
    next.reserve(ManyRoutines);
    for (auto _ : state) {
        while (!queue.empty()) {
            Component* component = queue.back();
            queue.pop_back();
            component->OnUpdate();
            next.push_back(component);
        }
        queue.swap(next);
    }
}

BENCHMARK(VirtualCalls);
BENCHMARK(Frames<Counter>)->Name("FramesOfHooks");
BENCHMARK(Frames<Idle>)->Name("FramesWithoutHooks");
BENCHMARK(DynamicCast);
BENCHMARK(FindByInterface);
BENCHMARK(FindByClass);
BENCHMARK(VirtualCallsAndQueue);
BENCHMARK(RoutinesEachFrame);
BENCHMARK(RoutinesThatWaitLong);

} // namespace
