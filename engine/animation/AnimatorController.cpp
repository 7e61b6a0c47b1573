/*
 * Reads and writes a controller's authored data field by field, checks it as a whole, and turns it
 * into a plan at the first request. An override keeps only a base and replacement clips: the plan
 * takes states from the base and asks Chosen for each clip.
 */
#include "engine/animation/AnimatorController.h"

#include "engine/animation/AnimatorPlan.h"

namespace Engine {

std::shared_ptr<const AnimatorPlan> AnimatorController::Plan() const
{
    // Later calls share this one plan, so edits made after the first do not reach it.
    if (!plan_)
        plan_ = std::make_shared<AnimatorPlan>(*this);
    return plan_;
}

void AnimatorController::Motion::Describe(Fields& fields)
{
    fields("clip", clip)("at", at);
}

void AnimatorController::State::Describe(Fields& fields)
{
    fields("clip", clip)("by", by)("motions", motions);
    fields("speed", speed)("speedBy", speedBy)("behaviours", behaviours);
}

void AnimatorController::Transition::Describe(Fields& fields)
{
    fields("from", from)("to", to)("when", when)("exit", exit)("blend", blend);
}

void AnimatorController::Layer::Describe(Fields& fields)
{
    fields("name", name)("weight", weight)("mask", mask)("states", states)("transitions", transitions);
}

void AnimatorController::Describe(Fields& fields)
{
    fields("triggers", triggers)("bools", bools)("ints", ints)("floats", floats)("layers", layers);
    const std::string fault = AnimatorPlan::Fault(*this);
    fields.Check(fault.empty(), "layers", fault);
}

void AnimatorOverride::Describe(Fields& fields)
{
    fields("base", base)("clips", clips);
}

std::shared_ptr<Clip> AnimatorOverride::Chosen(const std::shared_ptr<Clip>& clip) const
{
    // The base chooses first, and names are compared with its choice: if it turns Walk into Run,
    // an entry here must say Run. The first match wins.
    const auto chosen = base ? base->Chosen(clip) : clip;
    for (const auto& [name, replacement] : clips)
        if (chosen && name == chosen->Name())
            return replacement;
    return chosen;
}

namespace {
const RegisterAsset<AnimatorController> registration("AnimatorController");
const RegisterAsset<AnimatorOverride> overrideRegistration("AnimatorOverride");
} // namespace

} // namespace Engine
