/*
 * Moves each layer's state machine on by a step, calls state behaviours and clip events on the
 * way, then asks for the pose. Advance takes the layers in order; StepLayer starts or continues a
 * state, and a transition goes through Change, which leaves the old state, and EnterPending, which
 * enters the new one. Parameters of every kind are floats in values_, at the indexes the plan gave
 * them. Callbacks may restart, disable or step the animator; each of these raises course_, and
 * whoever calls out compares it afterwards and stops on a difference.
 */
#include "engine/animation/Animator.h"

#include "engine/animation/AnimatorRun.h"
#include "engine/animation/AnimatorSystem.h"
#include "engine/animation/ClipCall.h"
#include "engine/log/Log.h"
#include "engine/scene/World.h"

namespace Engine {

namespace {

// A moment counts as reached when rounding alone keeps it off.
constexpr double Hair = 1e-5;

// A trigger that a transition used up in this step: the layers above still see it.
constexpr float Used = 2;

} // namespace

Animator::Animator() = default;
Animator::~Animator() = default;

void Animator::OnEnabled()
{
    // A sleep that ended by itself means the object was off in between, so state and parameters
    // go. This must be asked before Stop, which ends the routine in either case.
    if (std::exchange(asleep_, false) && !sleep_.IsRunning())
        Forget();
    sleep_.Stop();
    auto& system = GetWorld().System<AnimatorSystem>();
    if (!order_)
        order_ = ++system.made_;
    system.animators_.Add(*this, order_);
    posed_ = false;
}

void Animator::OnDisabled()
{
    Settle();
    // A callback may be what switched this off; the step around it then ends.
    ++course_;
    GetWorld().System<AnimatorSystem>().animators_.Remove(*this, order_);
    asleep_ = Object().IsActive();
    if (asleep_)
        sleep_ = StartRoutine(Sleep());
    else
        Forget();
}

// Ends when the object is switched off, which a component that is off itself does not hear.
Routine Animator::Sleep()
{
    for (;;)
        co_await Seconds(1e9);
}

void Animator::Describe(Fields& fields)
{
    fields("controller", controller_)("speed", speed);
}

void Animator::Prepare()
{
    if (plan_ || !controller_)
        return;
    plan_ = controller_->Plan();
    // Kept in the plan's order, because a state finds its behaviours here by firstBehaviour.
    for (const auto& behaviour : plan_->behaviours)
        behaviours_.push_back(CopyOf(*behaviour));
    Forget();
}

// Rebuilds values and layers from the plan, or leaves both empty without one; behaviours_ stay. A
// running step may hold a reference to a LayerRun destroyed here, so course_ must change for it to
// return without touching that.
void Animator::Forget()
{
    Settle();
    ++course_;
    posed_ = false;
    values_.clear();
    layers_.clear();
    if (!plan_)
        return;
    for (const AnimatorPlan::Parameter& parameter : plan_->parameters)
        values_.push_back(parameter.first);
    for (const AnimatorPlan::Layer& layer : plan_->layers)
        layers_.emplace_back(layer);
}

void Animator::Rebind()
{
    Forget();
    FindParts();
}

void Animator::SetController(std::shared_ptr<AnimatorController> controller)
{
    if (controller_ == controller)
        return;
    Settle();
    ++course_;
    controller_ = std::move(controller);
    const std::shared_ptr<const AnimatorPlan> old = std::exchange(plan_, nullptr);
    // Two overrides of one base share its Source, so parameters, layers and states have the same
    // indexes in both plans. Values, current states and behaviours can stay; only what hangs on
    // clips and parts is reset.
    if (old && controller_ && old->source == &controller_->Source()) {
        plan_ = controller_->Plan();
        for (size_t i = 0; i < layers_.size(); ++i) {
            LayerRun& layer = layers_[i];
            layer.plan = &plan_->layers[i];
            layer.pose.clear(); // the parts may have other numbers
            layer.old.clear();
            layer.blendLeft = 0;
        }
    } else {
        behaviours_.clear();
        Forget();
    }
    childCount_ = 0;
}

const std::vector<std::shared_ptr<StateBehaviour>>& Animator::AllBehaviours()
{
    Prepare();
    return behaviours_;
}

// Null for an unknown name or without a controller. The pointer leads into values_ and holds only
// until Forget empties it.
float* Animator::Parameter(NameHash name)
{
    Prepare();
    const int found = plan_ ? plan_->FindParameter(name) : AnimatorPlan::None;
    return found == AnimatorPlan::None ? nullptr : &values_[static_cast<size_t>(found)];
}

float Animator::ValueOf(int parameter, float otherwise) const
{
    return parameter == AnimatorPlan::None ? otherwise : values_[static_cast<size_t>(parameter)];
}

// From a callback this also overwrites Used with 1, so a trigger set anew in the step that used it
// up is still there for the next.
void Animator::SetTrigger(NameHash name)
{
    SetFloat(name, 1);
}
void Animator::ResetTrigger(NameHash name)
{
    SetFloat(name, 0);
}
void Animator::SetBool(NameHash name, bool value)
{
    SetFloat(name, value ? 1 : 0);
}
void Animator::SetInt(NameHash name, int value)
{
    SetFloat(name, static_cast<float>(value));
}
void Animator::SetFloat(NameHash name, float value)
{
    if (float* parameter = Parameter(name))
        *parameter = value;
}
bool Animator::GetBool(NameHash name)
{
    return GetFloat(name) != 0;
}
int Animator::GetInt(NameHash name)
{
    return static_cast<int>(GetFloat(name));
}
float Animator::GetFloat(NameHash name)
{
    const float* parameter = Parameter(name);
    return parameter ? *parameter : 0;
}

void Animator::SetLayerWeight(int layer, float weight)
{
    Prepare();
    if (layer < 0 || layer >= static_cast<int>(layers_.size()) || weight == LayerWeight(layer))
        return;
    Settle();
    layers_[static_cast<size_t>(layer)].weight = Clamp01(weight);
}

float Animator::LayerWeight(int layer)
{
    Prepare();
    return layer >= 0 && layer < static_cast<int>(layers_.size()) ? layers_[static_cast<size_t>(layer)].weight
                                                                  : 0;
}

// Only notes the wish, which StepLayer carries out. A later call for the same layer replaces it,
// and an unknown state changes nothing.
void Animator::Play(NameHash state, int layer, float normalisedTime)
{
    Prepare();
    for (size_t i = 0; i < layers_.size(); ++i) {
        if (layer >= 0 && i != static_cast<size_t>(layer))
            continue;
        const auto& states = layers_[i].plan->states;
        const auto found =
            std::find_if(states.begin(), states.end(), [state](const auto& s) { return s.name == state; });
        if (found == states.end())
            continue;
        layers_[i].wanted = static_cast<int>(found - states.begin());
        layers_[i].wantedTime = normalisedTime;
        return;
    }
}

bool Animator::IsInState(NameHash state, int layer) const
{
    if (layer < 0 || layer >= static_cast<int>(layers_.size()))
        return false;
    const LayerRun& run = layers_[static_cast<size_t>(layer)];
    return run.state != AnimatorPlan::None && run.Now().name == state;
}

float Animator::StateTime(int layer) const
{
    return layer >= 0 && layer < static_cast<int>(layers_.size())
               ? static_cast<float>(layers_[static_cast<size_t>(layer)].time)
               : 0;
}

void Animator::Advance(float seconds)
{
    Prepare();
    if (!plan_)
        return;
    const uint32_t course = ++course_; // a step within a step ends the outer one
    // A step broken off by a callback does not reach the drop at its end. What it left at Used
    // goes now, before a transition could take it for set.
    DropUsedTriggers();
    for (size_t i = 0; i < layers_.size(); ++i)
        if (!StepLayer(layers_[i], seconds * speed))
            return;
    if (course != course_)
        return;
    DropUsedTriggers();
    Pose();
}

void Animator::DropUsedTriggers()
{
    // The kind is asked too, because an int or a float may rightly hold 2.
    for (size_t i = 0; i < values_.size(); ++i)
        if (values_[i] == Used && plan_->parameters[i].isTrigger)
            values_[i] = 0;
}

bool Animator::StepLayer(LayerRun& layer, float seconds)
{
    if (layer.state == AnimatorPlan::None && layer.wanted == AnimatorPlan::None)
        layer.wanted = 0;
    if (layer.wanted != AnimatorPlan::None) {
        // Cleared before Change, so that a Play from an OnExit stays noted for the next step.
        const int wanted = std::exchange(layer.wanted, AnimatorPlan::None);
        const float time = layer.wantedTime;
        layer.wantedTime = 0;
        if (!Change(layer, wanted, 0))
            return false;
        layer.time = time;
        return EnterPending(layer);
    }
    // An entry is still due when an OnExit broke off the step that changed the state.
    if (!EnterPending(layer))
        return false;
    if (seconds <= 0)
        return true;

    Weigh(layer);
    layer.blendLeft = std::max(layer.blendLeft - seconds, 0.0f);
    const double before = layer.time;
    // Time counts passes, not seconds: 0.1 s of a 2 s state adds 0.05. It is not wrapped, so a
    // third pass runs from 2 to 3.
    layer.time += static_cast<double>(seconds) / layer.length;
    if (!RunEvents(layer, before, layer.time))
        return false;
    if (layer.Now().behaviourCount) {
        const auto time = static_cast<float>(layer.time + Hair); // whoever waits for the end hears of it
        if (!CallBehaviours(layer, layer.state, [this, time](StateBehaviour& b) { b.OnUpdate(*this, time); }))
            return false;
    }
    return TakeTransition(layer);
}

// The new state stands from here on; what its predecessor's callbacks do already concerns it.
bool Animator::Change(LayerRun& layer, int state, float blend)
{
    Settle();
    const int previous = std::exchange(layer.state, state);
    layer.time = 0;
    layer.isFresh = true;
    layer.blend = layer.blendLeft = layer.pose.empty() ? 0 : blend;
    std::swap(layer.pose, layer.old);
    if (layer.blend > 0 && layer.Now().motions.empty())
        layer.pose = layer.old; // it fades where it is
    layer.oldPresence = layer.presence;
    return previous == AnimatorPlan::None ||
           CallBehaviours(layer, previous, [this](StateBehaviour& b) { b.OnExit(*this); });
}

bool Animator::EnterPending(LayerRun& layer)
{
    // The flag falls before the callbacks, so a step they break off does not bring a second
    // OnEnter.
    if (!std::exchange(layer.isFresh, false))
        return true;
    Weigh(layer);
    const float length = layer.length;
    // A step's window leaves out its start, so events exactly at the entry time need a window of
    // their own. Beginning 2 Hair earlier, an entry at 0 runs an event at 0, and the next step,
    // which starts at 0, skips it.
    return CallBehaviours(layer, layer.state,
                          [this, length](StateBehaviour& b) { b.OnEnter(*this, length); }) &&
           RunEvents(layer, layer.time - 2 * Hair, layer.time);
}

template <class Call> bool Animator::CallBehaviours(const LayerRun& layer, int state, Call call)
{
    const AnimatorPlan::State& plan = layer.plan->states[static_cast<size_t>(state)];
    const uint32_t course = course_;
    for (size_t i = 0; i < plan.behaviourCount; ++i) {
        // Held by its own pointer, since the callback may empty behaviours_ by setting another
        // controller.
        const std::shared_ptr<StateBehaviour> behaviour = behaviours_[plan.firstBehaviour + i];
        try {
            call(*behaviour);
        } catch (...) {
            Log::Failure(Object().Path() + ", a state's behaviour", std::current_exception());
        }
        if (course != course_)
            return false;
    }
    return true;
}

bool Animator::TakeTransition(LayerRun& layer)
{
    using Test = AnimatorPlan::Test;
    const auto isMet = [this](const AnimatorPlan::Condition& condition) {
        const float value = ValueOf(condition.parameter, 0);
        switch (condition.test) {
        // Used is not 0 either, which is how a later layer still answers to the trigger.
        case Test::Set:
            return value != 0;
        case Test::Unset:
            return value == 0;
        case Test::Equal:
            return value == condition.value;
        case Test::NotEqual:
            return value != condition.value;
        case Test::Greater:
            return value > condition.value;
        case Test::Less:
            return value < condition.value;
        }
        return false;
    };
    for (const auto& transition : layer.plan->transitions[static_cast<size_t>(layer.state)]) {
        // Without an exit it is -1, which time does not fall below. An exit of 0.9 holds from
        // 0.89999 on, in later passes too.
        if (transition.to == AnimatorPlan::None || layer.time < static_cast<double>(transition.exit) - Hair)
            continue;
        // A bool that stays true would restart the state at every step; a trigger is used up by
        // the first.
        if (transition.isFromAny && !transition.hasTrigger && transition.to == layer.state)
            continue;
        if (!std::all_of(transition.conditions.begin(), transition.conditions.end(), isMet))
            continue;
        // Marked before Change, so that a trigger set again by an OnExit is not overwritten.
        for (const AnimatorPlan::Condition& condition : transition.conditions)
            if (condition.parameter != AnimatorPlan::None &&
                plan_->parameters[static_cast<size_t>(condition.parameter)].isTrigger)
                values_[static_cast<size_t>(condition.parameter)] = Used;
        // At most one transition for a layer in a step. If an OnExit changes the course, isFresh
        // keeps the entry for the next step.
        return Change(layer, transition.to, transition.blend) && EnterPending(layer);
    }
    return true;
}

// Those of the motion that weighs most, behind `from` and up to `to`, loops included.
bool Animator::RunEvents(LayerRun& layer, double from, double to)
{
    const auto& motions = layer.Now().motions;
    if (motions.empty())
        return true;
    const auto heaviest = std::max_element(layer.weights.begin(), layer.weights.end());
    // Its own pointer keeps the clip alive, as an event may exchange the controller and with it
    // the plan.
    const std::shared_ptr<const Clip> clip =
        motions[static_cast<size_t>(heaviest - layer.weights.begin())].clip;
    if (clip->events.empty())
        return true;
    const uint32_t course = course_;
    // A looping clip of 1 s that goes from 1.9 to 2.1 covers passes 1 and 2: an event at 0.95 s
    // runs at 1.95, one at 0.05 s at 2.05. Without a loop there is only pass 0.
    const int last = clip->loop ? static_cast<int>(to + Hair) : 0;
    for (int pass = clip->loop ? static_cast<int>(std::max(from, 0.0)) : 0; pass <= last; ++pass)
        for (const Clip::Event& event : clip->events) {
            const double at = pass + static_cast<double>(event.time) / clip->length;
            // The next step starts where this one ends; leaving out the start and taking in the
            // end runs an event at the seam once.
            if (at <= from + Hair || at > to + Hair)
                continue;
            if (!ClipCalls::Run(Object(), event.call, event.asset) && !ClipCalls::IsKnown(event.call))
                Log::Warning("clip " + clip->Name() + " calls \"" + event.call +
                             "\", which no component offers");
            if (course != course_)
                return false;
        }
    return true;
}

// How much each motion of a blend counts, and how long one pass takes.
void Animator::Weigh(LayerRun& layer)
{
    const AnimatorPlan::State& state = layer.Now();
    layer.weights.assign(state.motions.size(), 1);
    layer.length = 1;
    if (state.motions.size() > 1) {
        const Vec2 here(ValueOf(state.by[0], 0), ValueOf(state.by[1], 0));
        float sum = 0;
        for (size_t i = 0; i < state.motions.size(); ++i) {
            // Against each other motion j, the weight of i falls from 1 at its own point to 0 at
            // that of j, and the smallest result stays. With motions at 0, 1 and 2 and a parameter
            // of 0.25 the weights are 0.75, 0.25 and 0.
            for (size_t j = 0; j < state.motions.size(); ++j) {
                const Vec2 way = state.motions[j].at - state.motions[i].at;
                const float distance = glm::dot(way, way);
                // It is 0 for the motion itself and for others at the same point, where the
                // division has no result.
                if (distance > 0)
                    layer.weights[i] = std::min(
                        layer.weights[i], Clamp01(1 - glm::dot(here - state.motions[i].at, way) / distance));
            }
            sum += layer.weights[i];
        }
        // The motion nearest to the parameters keeps at least 0.5, so the sum is above 0.
        for (float& weight : layer.weights)
            weight /= sum;
    }
    if (!state.motions.empty()) {
        layer.length = 0;
        for (size_t i = 0; i < state.motions.size(); ++i)
            layer.length += layer.weights[i] * state.motions[i].clip->length;
    }
    const float speed = state.speed * ValueOf(state.speedBy, 1);
    // With an infinite length a step adds 0 to the time, so the state stands still.
    layer.length = speed > 0 ? layer.length / speed : std::numeric_limits<float>::infinity();
}

namespace {
const RegisterComponent<Animator> registration("Animator");
}

} // namespace Engine
