/*
 * Sets and sums up volumes in a tree of groups. A mixer maps names to groups, and a change to one
 * group is heard in the gain of all groups below it, since Gain walks up the parents at each call.
 */
#include "engine/audio/Mixer.h"

#include "engine/content/Fields.h"

#include <algorithm>
#include <cmath>

namespace Engine {

const RegisterAsset<MixerGroup> groupRegistration("MixerGroup");
const RegisterAsset<Mixer> mixerRegistration("Mixer");

void MixerGroup::Describe(Fields& fields)
{
    fields("parent", parent)("decibels", decibels);
}

float MixerGroup::Gain() const
{
    float gain = 1;
    int depth = 0;
    // Decibels add up as factors multiply: −6 under a parent of −6 gives about 0.25. The depth
    // limit ends the walk even if parents form a ring.
    for (const MixerGroup* group = this; group && depth < 16; group = group->parent.get(), ++depth)
        gain *= group->decibels <= Mixer::Silence ? 0 : std::pow(10.0f, group->decibels / 20);
    return gain;
}

void Mixer::Describe(Fields& fields)
{
    fields("parameters", parameters_);
}

MixerGroup* Mixer::Find(std::string_view name) const
{
    const auto found = std::find_if(parameters_.begin(), parameters_.end(),
                                    [name](const auto& parameter) { return parameter.first == name; });
    return found == parameters_.end() ? nullptr : found->second.get();
}

bool Mixer::SetParameter(std::string_view name, float decibels)
{
    MixerGroup* group = Find(name);
    // Clamping comes before storing, so Parameter may return another value than was set.
    if (group)
        group->decibels = std::clamp(decibels, Silence, Loudest);
    return group != nullptr;
}

float Mixer::Parameter(std::string_view name) const
{
    const MixerGroup* group = Find(name);
    return group ? group->decibels : Silence;
}

} // namespace Engine
