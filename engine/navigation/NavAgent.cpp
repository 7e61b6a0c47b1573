/*
 * Holds the settings and the path of a walker, while NavigationSystem, a friend that it joins when
 * enabled and leaves when disabled, has access to its private state. Requests such as a
 * destination are only noted here. What is read back, such as the steering target, comes from the
 * path held at the moment.
 */
#include "engine/navigation/NavAgent.h"

#include "engine/content/Fields.h"
#include "engine/navigation/NavigationSystem.h"
#include "engine/scene/World.h"

namespace Engine {

namespace {

const RegisterComponent<NavAgent> registration("NavAgent");

} // namespace

void NavAgent::OnEnabled()
{
    GetWorld().System<NavigationSystem>().Add(*this);
}

void NavAgent::OnDisabled()
{
    GetWorld().System<NavigationSystem>().Remove(*this);
    polygon_ = 0;
    velocity_ = desired_ = Vec3(0);
    ResetPath();
}

void NavAgent::Describe(Fields& fields)
{
    fields("radius", radius_)("speed", speed_)("acceleration", acceleration_)("angularSpeed", angularSpeed_);
    fields("baseOffset", baseOffset_)("updatesPosition", updatesPosition_)("updatesRotation",
                                                                           updatesRotation_);
    fields.Check(radius_ > 0, "radius", "a length above 0");
}

bool NavAgent::IsOnMesh()
{
    return IsActiveAndEnabled() && GetWorld().System<NavigationSystem>().IsOnMesh(*this);
}

bool NavAgent::Warp(Vec3 position)
{
    return IsActiveAndEnabled() && GetWorld().System<NavigationSystem>().Warp(*this, position);
}

bool NavAgent::SetDestination(Vec3 destination)
{
    if (!IsOnMesh())
        return false;
    destination_ = destination;
    // The old path and its corner stay as they are, so RemainingDistance() still measures the way
    // to the old destination while this is set.
    pending_ = true;
    return true;
}

void NavAgent::ResetPath()
{
    // corner_ keeps its old value: it means something only while there are corners, which is why
    // its readers ask HasPath() first.
    pending_ = stale_ = false;
    path_.status = NavPath::Status::Invalid;
    path_.corners.clear();
    path_.links.clear();
    link_.reset();
}

void NavAgent::CompleteLink()
{
    Warp(GetTransform().Position());
}

void NavAgent::SetUpdatesPosition(bool updates)
{
    if (updates && !updatesPosition_)
        written_ = Vec3(1e9f); // it goes on from wherever the object was brought
    updatesPosition_ = updates;
}

Vec3 NavAgent::SteeringTarget() const
{
    return HasPath() ? path_.corners[corner_] : position_;
}

// Along the corners, not straight: at x = 1 with corners at x = 3 and then 4 m to the side, it is
// 2 + 4 = 6. 0 may also mean that there is no path.
float NavAgent::RemainingDistance() const
{
    if (!HasPath())
        return 0;
    float distance = Distance(position_, path_.corners[corner_]);
    for (size_t i = corner_ + 1; i < path_.corners.size(); ++i)
        distance += Distance(path_.corners[i - 1], path_.corners[i]);
    return distance;
}

} // namespace Engine
