/*
 * Turns an authored controller into tables in which parameters, states and parts are found by
 * index, so that playing needs no search by name. The constructor works in a fixed order:
 * parameters first, as states and conditions look them up, then a layer's states, then its
 * transitions, which point to those states, and last the parts it covers. Fault checks the
 * authored data without building a plan and shares Parse with the constructor, so both read a
 * condition the same way.
 */
#include "engine/animation/AnimatorPlan.h"

#include <charconv>
#include <set>

namespace Engine {

namespace {

struct ParsedCondition
{
    // Still a name, because Fault has no parameter table to look it up in.
    std::string parameter;
    AnimatorPlan::Test test = AnimatorPlan::Test::Set;
    float value = 0;
};

// "Attack", "!IsAttack", "Combo = 2"; none when it is none of these.
std::optional<ParsedCondition> Parse(const std::string& text)
{
    using Test = AnimatorPlan::Test;
    // Single spaces part the three pieces. In "Combo = 2" they stand at 5 and 7, so the test is
    // the one character at 6 and the number begins at 8. "Combo=2" has none and counts as a
    // parameter of that whole name.
    const size_t space = text.find(' ');
    if (space == text.npos) {
        if (text.starts_with('!'))
            return ParsedCondition{text.substr(1), Test::Unset, 0};
        return ParsedCondition{text, Test::Set, 0};
    }
    const size_t second = text.find(' ', space + 1);
    if (second == text.npos)
        return {};
    static const std::map<std::string, Test> Tests = {
        {"=", Test::Equal}, {"!=", Test::NotEqual}, {">", Test::Greater}, {"<", Test::Less}};
    const auto test = Tests.find(text.substr(space + 1, second - space - 1));
    const char* end = text.data() + text.size();
    ParsedCondition condition{text.substr(0, space), Test::Equal, 0};
    const auto read = std::from_chars(text.data() + second + 1, end, condition.value);
    // The number must reach the end of the text, so "Combo = 2x" gives none.
    if (test == Tests.end() || read.ec != std::errc() || read.ptr != end)
        return {};
    condition.test = test->second;
    return condition;
}

int IndexOf(const AnimatorPlan::Layer& layer, NameHash state)
{
    for (size_t i = 0; i < layer.states.size(); ++i)
        if (layer.states[i].name == state)
            return static_cast<int>(i);
    return AnimatorPlan::None;
}

} // namespace

// States and parameters come from the source, clips from the controller itself by way of Chosen.
// Plans of two overrides with one base therefore differ only in clips and parts, and
// Animator::SetController knows them by the equal source.
AnimatorPlan::AnimatorPlan(const AnimatorController& controller) : source(&controller.Source())
{
    const auto add = [this](const std::string& name, float first, bool isTrigger) {
        parameters.push_back({name, first, isTrigger});
    };
    // FindParameter returns the first match, so this order decides when a name occurs in two
    // lists: a trigger comes before a bool.
    for (const std::string& name : source->triggers)
        add(name, 0, true);
    for (const std::string& name : source->bools)
        add(name, 0, false);
    for (const std::string& name : source->ints)
        add(name, 0, false);
    for (const auto& [name, first] : source->floats)
        add(name, first, false);

    for (const AnimatorController::Layer& authored : source->layers) {
        Layer& layer = layers.emplace_back();
        layer.weight = authored.weight;
        for (const auto& [name, state] : authored.states)
            layer.states.push_back(StateOf(name, state, controller));
        layer.transitions.resize(layer.states.size());
        // Two passes put the transitions from any state at the front of each list, wherever they
        // were authored. TakeTransition takes the first that fits, so their place is their rank.
        for (const bool fromAny : {true, false})
            for (const AnimatorController::Transition& transition : authored.transitions) {
                if (transition.from.empty() != fromAny)
                    continue;
                const Transition resolved = TransitionOf(transition, layer);
                // States were added in authored order, so one index serves both lists. A
                // transition from any state also lands in the list of its own target;
                // TakeTransition decides there whether it may restart it.
                for (size_t i = 0; i < layer.states.size(); ++i)
                    if (fromAny || std::find(transition.from.begin(), transition.from.end(),
                                             authored.states[i].first) != transition.from.end())
                        layer.transitions[i].push_back(resolved);
            }
        Cover(layer, authored.mask);
    }
}

int AnimatorPlan::FindParameter(NameHash name) const
{
    for (size_t i = 0; i < parameters.size(); ++i)
        if (parameters[i].name == name)
            return static_cast<int>(i);
    return None;
}

// Adds the path when it is new. Parts are only ever appended, so an index once given stays right.
// It has 16 bits, which is enough for 65536 parts.
uint16_t AnimatorPlan::PartOf(const std::string& path)
{
    auto found =
        std::find_if(parts.begin(), parts.end(), [&path](const Part& part) { return part.path == path; });
    if (found == parts.end())
        found = parts.insert(parts.end(), Part{path});
    return static_cast<uint16_t>(found - parts.begin());
}

AnimatorPlan::Motion AnimatorPlan::MotionOf(const std::shared_ptr<Clip>& clip, const std::vector<float>& at)
{
    Motion motion{clip, {}, Vec2(0)};
    for (size_t i = 0; i < at.size() && i < 2; ++i)
        motion.at[static_cast<int>(i)] = at[i];
    for (const auto& [path, track] : clip->tracks) {
        // One entry for each track, in the order of the clip's tracks.
        motion.places.push_back(PartOf(path));
        // Taken only after PartOf, which may move the whole vector as it adds a part.
        Part& part = parts[motion.places.back()];
        // Gathered over the clips of the whole plan: a part counts as moved once one of them moves
        // it.
        part.moves |= !track.move.empty();
        part.turns |= !track.turn.empty();
        part.sizes |= !track.size.empty();
    }
    return motion;
}

AnimatorPlan::State AnimatorPlan::StateOf(const std::string& name, const AnimatorController::State& authored,
                                          const AnimatorController& controller)
{
    State state;
    state.name = name;
    if (authored.clip)
        state.motions.push_back(MotionOf(controller.Chosen(authored.clip), {}));
    for (const AnimatorController::Motion& motion : authored.motions)
        if (motion.clip)
            state.motions.push_back(MotionOf(controller.Chosen(motion.clip), motion.at));
    for (size_t i = 0; i < authored.by.size() && i < 2; ++i)
        state.by[i] = FindParameter(authored.by[i]);
    state.speed = authored.speed;
    if (!authored.speedBy.empty())
        state.speedBy = FindParameter(authored.speedBy);
    // Behaviours of all states lie in one list, and a state knows its stretch by start and count.
    // If the first state has two and the second one, they hold 0 to 1 and 2. Animator indexes its
    // own list with the same numbers.
    state.firstBehaviour = behaviours.size();
    for (const Inline<StateBehaviour>& behaviour : authored.behaviours)
        behaviours.push_back(behaviour.value);
    state.behaviourCount = behaviours.size() - state.firstBehaviour;
    return state;
}

AnimatorPlan::Transition AnimatorPlan::TransitionOf(const AnimatorController::Transition& authored,
                                                    const Layer& layer) const
{
    Transition transition{IndexOf(layer, authored.to), {}, -1, authored.blend, authored.from.empty(), false};
    for (const std::string& text : authored.when) {
        const auto parsed = Parse(text);
        if (!parsed)
            continue;
        const int parameter = FindParameter(parsed->parameter);
        transition.conditions.push_back({parameter, parsed->test, parsed->value});
        // Lets a transition from any state lead back into its own state, which TakeTransition
        // otherwise refuses.
        transition.hasTrigger |= parameter != None && parameters[static_cast<size_t>(parameter)].isTrigger;
    }
    // An authored exit counts in any case. Without one, a transition with no conditions waits for
    // the end of the first pass, and one with conditions keeps -1 and may go at any time.
    if (authored.exit)
        transition.exit = *authored.exit;
    else if (authored.when.empty())
        transition.exit = 1;
    return transition;
}

void AnimatorPlan::Cover(Layer& layer, const std::vector<std::string>& mask)
{
    // A set, since several motions often name the same part; the layer gets each part once, in
    // ascending order.
    std::set<uint16_t> covered;
    for (const State& state : layer.states)
        for (const Motion& motion : state.motions)
            for (const uint16_t part : motion.places) {
                const std::string& path = parts[part].path;
                if (mask.empty() || std::any_of(mask.begin(), mask.end(), [&path](const std::string& top) {
                        // The slash keeps to whole names: "Arm" covers "Arm" and "Arm/Hand", but
                        // not "Armour".
                        return path.starts_with(top) &&
                               (path.size() == top.size() || path[top.size()] == '/');
                    }))
                    covered.insert(part);
            }
    layer.covered.assign(covered.begin(), covered.end());
}

// Returns the first fault found, worded as what was expected in its place, or an empty text when
// there is none.
std::string AnimatorPlan::Fault(const AnimatorController& controller)
{
    // Conditions may name a parameter of any kind, while blends and speeds take floats only, hence
    // two sets.
    std::set<std::string> parameters(controller.triggers.begin(), controller.triggers.end()), floats;
    parameters.insert(controller.bools.begin(), controller.bools.end());
    parameters.insert(controller.ints.begin(), controller.ints.end());
    for (const auto& [name, first] : controller.floats) {
        parameters.insert(name);
        floats.insert(name);
    }
    for (const AnimatorController::Layer& layer : controller.layers) {
        const auto isState = [&layer](const std::string& name) {
            return std::any_of(layer.states.begin(), layer.states.end(),
                               [&name](const auto& state) { return state.first == name; });
        };
        if (layer.states.empty())
            return "a state in layer \"" + layer.name + "\"";
        for (const auto& [name, state] : layer.states) {
            std::vector<std::string> used = state.by;
            if (!state.speedBy.empty())
                used.push_back(state.speedBy);
            for (const std::string& parameter : used)
                if (!floats.contains(parameter))
                    return "a float parameter in state \"" + name + "\", not \"" + parameter + "\"";
            // Each motion needs one number for each parameter in "by". With two parameters, an
            // "at" of one number is a fault; without motions "by" is not counted.
            for (const AnimatorController::Motion& motion : state.motions)
                if (motion.at.size() != state.by.size() || state.by.empty() || state.by.size() > 2)
                    return "one or two parameters in \"by\" of state \"" + name +
                           "\" and as many numbers in each \"at\"";
        }
        for (const AnimatorController::Transition& transition : layer.transitions) {
            // The target is checked together with the origins. An empty "from" adds nothing, so a
            // transition from any state passes with a valid target.
            std::vector<std::string> states = transition.from;
            states.push_back(transition.to);
            for (const std::string& state : states)
                if (!isState(state))
                    return "a state of layer \"" + layer.name + "\" in its transitions, not \"" + state +
                           "\"";
            for (const std::string& condition : transition.when) {
                const auto parsed = Parse(condition);
                if (!parsed || !parameters.contains(parsed->parameter))
                    return "a condition on a parameter in the transition to \"" + transition.to +
                           "\", not \"" + condition + "\"";
            }
        }
    }
    return {};
}

} // namespace Engine
