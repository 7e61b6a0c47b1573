/*
 * Records where a moving object has been, one point at a time, and forgets points older than
 * `seconds`.
 */
#include "engine/visual/Trail.h"

#include "engine/content/Fields.h"
#include "engine/scene/World.h"

namespace Engine {

const RegisterComponent<Trail> registration("Trail");

void Trail::OnLateUpdate()
{
    const double now = GetWorld().GetTime().Game();
    std::erase_if(points_, [this, now](const Point& point) { return now - point.time > seconds; });
    const Vec3 here = GetTransform().Position();
    // Standing still adds nothing: a new point needs more than 2 cm from the last, or an empty
    // trail.
    if (emitting && (points_.empty() || Distance(points_.back().position, here) > 0.02f))
        points_.push_back({here, now});
}

void Trail::OnDisabled()
{
    Clear();
    Seen::OnDisabled();
}

void Trail::Describe(Fields& f)
{
    f("seconds", seconds)("width", width)("color", color)("endColor", endColor)("emitting", emitting);
}

} // namespace Engine
