#pragma once

#include "engine/animation/Clip.h"
#include "engine/animation/StateBehaviour.h"
#include "engine/scene/SceneObject.h"

#include "engine/content/Fields.h"

namespace Engine {

class AnimatorPlan;

// Which motions a figure knows and what leads from one to the next.
class AnimatorController : public Asset
{
public:
    // One clip of a state that blends several, and the parameters' values at which it plays alone.
    struct Motion
    {
        std::shared_ptr<Clip> clip;
        std::vector<float> at;
        void Describe(Fields& fields);
    };
    struct State
    {
        std::shared_ptr<Clip> clip;  // this one,
        std::vector<std::string> by; // or a blend by one or two float parameters
        std::vector<Motion> motions; //   of these; with neither, the layer lets go of the figure
        float speed = 1;
        std::string speedBy; // a float parameter that multiplies the speed
        std::vector<Inline<StateBehaviour>> behaviours;
        void Describe(Fields& fields);
    };
    // Tried in their order, those from any state first, one a frame. `when` holds conditions that
    // must all be met: "Attack" (a trigger that is set, or a true bool), "!IsAttack", "Combo = 2",
    // "Combo != 2", "Vertical_Axis > 0.1", "Vertical_Axis < 0.1". The triggers it names are then
    // used up, for all layers at the step's end. Without conditions and `exit` it is taken at the state's
    // end.
    struct Transition
    {
        std::vector<std::string> from; // none: any state; its own state again only by a trigger
        std::string to;
        std::vector<std::string> when;
        std::optional<float> exit; // not before this part of the state's length
        float blend = 0.1f;        // seconds in which the old pose gives way
        void Describe(Fields& fields);
    };
    // Later layers lie over earlier ones.
    struct Layer
    {
        std::string name;
        float weight = 1;
        std::vector<std::string>
            mask; // the parts it moves, with all below them; none: all that its clips name
        std::vector<std::pair<std::string, State>> states; // the first is the start
        std::vector<Transition> transitions;
        void Describe(Fields& fields);
    };

    std::vector<std::string> triggers, bools, ints;
    std::vector<std::pair<std::string, float>> floats; // with their first values
    std::vector<Layer> layers;

    void Describe(Fields& fields) override;

    // Ready to play; made at the first use. Change nothing afterwards.
    std::shared_ptr<const AnimatorPlan> Plan() const;
    // Whose states these are, and which clip plays for one of theirs.
    virtual const AnimatorController& Source() const { return *this; }
    virtual std::shared_ptr<Clip> Chosen(const std::shared_ptr<Clip>& clip) const { return clip; }

private:
    mutable std::shared_ptr<const AnimatorPlan> plan_;
};

// Another controller's states with other clips: one weapon's way to walk and strike.
class AnimatorOverride : public AnimatorController
{
public:
    std::shared_ptr<AnimatorController> base;
    std::vector<std::pair<std::string, std::shared_ptr<Clip>>> clips; // by the replaced clip's name

    void Describe(Fields& fields) override;
    const AnimatorController& Source() const override { return base ? base->Source() : *this; }
    std::shared_ptr<Clip> Chosen(const std::shared_ptr<Clip>& clip) const override;
};

} // namespace Engine
