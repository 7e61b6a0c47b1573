#include "engine/animation/Gradient.h"

#include "engine/content/Fields.h"
#include "engine/math/Colors.h"

namespace Engine {

Color Gradient::operator()(float at) const
{
    if (keys.empty())
        return {};
    const auto next = std::find_if(keys.begin(), keys.end(), [at](const Key& key) { return key.at > at; });
    if (next == keys.begin())
        return next->color;
    if (next == keys.end())
        return next[-1].color;
    return Mixed(next[-1].color, next->color, (at - next[-1].at) / (next->at - next[-1].at));
}

void Gradient::Key::Describe(Fields& fields)
{
    fields("at", at)("color", color);
}

void Gradient::Describe(Fields& fields)
{
    fields("keys", keys);
    fields.Check(
        std::is_sorted(keys.begin(), keys.end(), [](const Key& a, const Key& b) { return a.at < b.at; }),
        "keys", "keys in order of \"at\"");
}

} // namespace Engine
