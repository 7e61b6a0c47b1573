#include "engine/animation/Animator.h"
#include "engine/scene/World.h"

#include <benchmark/benchmark.h>

using namespace Engine;

namespace {

std::shared_ptr<Clip> Swaying(const std::vector<std::string>& parts, float degrees)
{
    auto clip = std::make_shared<Clip>();
    clip->loop = true;
    clip->length = 0.8f;
    for (const std::string& part : parts)
        clip->tracks.push_back(
            {part, {{}, {{0, degrees, 0, 0}, {0.4f, -degrees, 5, 0}, {0.8f, degrees, 0, 0}}, {}}});
    return clip;
}

// One frame of 50 walking figures of ten parts, half of them between two gaits.
void AnimateFigures(benchmark::State& state)
{
    const std::vector<std::string> parts = {"Hips",
                                            "Hips/Torso",
                                            "Hips/Torso/Head",
                                            "Hips/Torso/ArmL",
                                            "Hips/Torso/ArmR",
                                            "Hips/Torso/ArmL/Hand",
                                            "Hips/Torso/ArmR/Hand",
                                            "Hips/LegL",
                                            "Hips/LegR",
                                            "Hips/LegR/Shin"};
    World world;
    auto controller = std::make_shared<AnimatorController>();
    controller->floats = {{"Speed", 0}};
    controller->triggers = {"Attack", "Hit", "Death"};
    AnimatorController::State locomotion, other;
    locomotion.by = {"Speed"};
    locomotion.motions = {{Swaying(parts, 5), {0}}, {Swaying(parts, 30), {1}}};
    other.clip = Swaying(parts, 60);
    controller->layers = {{"Base",
                           1,
                           {},
                           {{"Locomotion", locomotion}, {"Attack", other}, {"Hit", other}, {"Dead", other}},
                           {{{}, "Dead", {"Death"}, {}, 0.1f},
                            {{}, "Hit", {"Hit"}, {}, 0.1f},
                            {{}, "Attack", {"Attack"}, {}, 0.1f}}}};
    for (int i = 0; i < 50; ++i) {
        SceneObject& figure = world.AddObject("Figure");
        for (const std::string& part : parts) {
            const size_t slash = part.rfind('/');
            SceneObject* parent = slash == part.npos ? &figure : figure.FindChild(part.substr(0, slash));
            parent->AddChild(part.substr(slash + 1));
        }
        auto& animator = figure.AddComponent<Animator>();
        animator.SetController(controller);
        animator.SetFloat("Speed", i % 2 ? 0.5f : 1);
    }
    for (auto _ : state)
        world.Frame();
    state.counters["parts"] =
        benchmark::Counter(50.0 * static_cast<double>(parts.size()),
                           benchmark::Counter::kIsIterationInvariantRate | benchmark::Counter::kInvert);
}
BENCHMARK(AnimateFigures);

} // namespace
