#pragma once

#include "engine/animation/Animator.h"
#include "engine/animation/AnimatorPlan.h"

namespace Engine {

// Where an animator stands in one layer.
struct Animator::LayerRun
{
    explicit LayerRun(const AnimatorPlan::Layer& layer) : plan(&layer), weight(layer.weight) {}

    const AnimatorPlan::Layer* plan;
    float weight;
    int state = AnimatorPlan::None;
    double time = 0;      // 1 is the end of the first pass
    bool isFresh = false; // entered, but its callbacks and its first moment's events are still to come
    int wanted = AnimatorPlan::None;
    float wantedTime = 0;

    std::vector<float> weights; // of the state's motions
    float length = 1;           // of one pass, at the state's speed

    // While the old pose gives way: what is left of the time, and how much there was.
    float blendLeft = 0, blend = 0;
    std::vector<Clip::Pose> pose, old;   // of all parts; of the covered ones only these matter
    float presence = 0, oldPresence = 0; // 0 in a state without a motion

    // How it stood at the end of the last step. The pose is made of that, whenever somebody looks.
    struct Look
    {
        const AnimatorPlan::State* state = nullptr;
        double time = 0;
        float oldShare = 0; // the old pose's
    };
    Look look;
    std::vector<float> shownWeights;

    const AnimatorPlan::State& Now() const { return plan->states[static_cast<size_t>(state)]; }
};

// One of the figure's parts and its place at rest.
struct Animator::Part
{
    Ref<SceneObject> object;
    uint16_t index; // in the plan
    Vec3 place;
    Quat rotation;
    Vec3 scale;
};

} // namespace Engine
