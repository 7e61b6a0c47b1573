/*
 * Registers a link's two ends with the navigation mesh while the component is enabled. The mesh
 * keeps its own copy of the ends in world space.
 */
#include "engine/navigation/NavLink.h"

#include "engine/content/Fields.h"
#include "engine/navigation/NavigationSystem.h"
#include "engine/scene/World.h"

namespace Engine {

namespace {

const RegisterComponent<NavLink> registration("NavLink");

} // namespace

void NavLink::OnEnabled()
{
    GetWorld().System<NavigationSystem>().Mesh().Add(*this);
}

void NavLink::OnDisabled()
{
    GetWorld().System<NavigationSystem>().Mesh().Remove(*this);
}

void NavLink::Set(Vec3 start, Vec3 end, bool isTwoWay)
{
    // An enabled link has to leave the mesh and join it again, or the mesh would keep the old
    // ends. Leaving comes first, because removal drops every entry of this link, a new one too.
    const bool isThere = IsActiveAndEnabled();
    if (isThere)
        OnDisabled();
    start_ = start;
    end_ = end;
    isTwoWay_ = isTwoWay;
    if (isThere)
        OnEnabled();
}

NavLink::Ends NavLink::GetEnds() const
{
    return {GetTransform().ToWorld(start_), GetTransform().ToWorld(end_), isTwoWay_};
}

void NavLink::Describe(Fields& fields)
{
    fields("start", start_)("end", end_)("twoWay", isTwoWay_);
    fields.Check(Distance(start_, end_) <= Longest, "end", "a place at most 15 m from the start");
}

} // namespace Engine
