#pragma once

#include "engine/animation/AnimatorController.h"
#include "engine/animation/NameHash.h"

#include <string>
#include <vector>

namespace Engine {

// A controller with all names resolved to numbers: what animators run on. Shared by them.
class AnimatorPlan
{
public:
    static constexpr int None = -1;

    struct Parameter
    {
        NameHash name;
        float first;
        bool isTrigger;
    };
    struct Part
    {
        std::string path;
        bool moves = false, turns = false, sizes = false;
    };
    struct Motion
    {
        std::shared_ptr<const Clip> clip;
        std::vector<uint16_t> places; // the part of each of the clip's tracks
        Vec2 at{0};
    };
    struct State
    {
        NameHash name;
        std::vector<Motion> motions;
        int by[2] = {None, None};
        float speed = 1;
        int speedBy = None;
        size_t firstBehaviour = 0, behaviourCount = 0;
    };
    enum class Test
    {
        Set,
        Unset,
        Equal,
        NotEqual,
        Greater,
        Less
    };
    struct Condition
    {
        int parameter;
        Test test;
        float value;
    };
    struct Transition
    {
        int to;
        std::vector<Condition> conditions;
        float exit; // below 0 when it does not matter
        float blend;
        bool isFromAny, hasTrigger;
    };
    struct Layer
    {
        float weight;
        std::vector<State> states;
        std::vector<std::vector<Transition>> transitions; // by state, those from any state first
        std::vector<uint16_t> covered;                    // parts
    };

    explicit AnimatorPlan(const AnimatorController& controller);
    int FindParameter(NameHash name) const;

    const AnimatorController* source;
    std::vector<Parameter> parameters;
    std::vector<Part> parts;
    std::vector<Layer> layers;
    std::vector<std::shared_ptr<const StateBehaviour>> behaviours;

    // What content got wrong, as what was expected instead; empty when all is well.
    static std::string Fault(const AnimatorController& controller);

private:
    uint16_t PartOf(const std::string& path);
    Motion MotionOf(const std::shared_ptr<Clip>& clip, const std::vector<float>& at);
    State StateOf(const std::string& name, const AnimatorController::State& state,
                  const AnimatorController& controller);
    Transition TransitionOf(const AnimatorController::Transition& transition, const Layer& layer) const;
    void Cover(Layer& layer, const std::vector<std::string>& mask);
};

} // namespace Engine
