/*
 * Keeps a box registered with the navigation system while the component is enabled, and registers
 * it afresh when its box or its carving is set.
 */
#include "engine/navigation/NavObstacle.h"

#include "engine/content/Fields.h"
#include "engine/navigation/NavigationSystem.h"
#include "engine/scene/World.h"

namespace Engine {

namespace {

const RegisterComponent<NavObstacle> registration("NavObstacle");

} // namespace

void NavObstacle::OnEnabled()
{
    GetWorld().System<NavigationSystem>().Add(*this);
}

void NavObstacle::OnDisabled()
{
    GetWorld().System<NavigationSystem>().Remove(*this);
}

void NavObstacle::SetCarving(bool carve)
{
    // NavigationSystem::Add() looks at carve_ to decide whether the mesh gets the obstacle, so one
    // that is registered has to leave and come back.
    const bool isThere = IsActiveAndEnabled();
    if (isThere)
        OnDisabled();
    carve_ = carve;
    if (isThere)
        OnEnabled();
}

void NavObstacle::SetBox(Vec3 center, Vec3 size)
{
    center_ = center;
    size_ = size;
    SetCarving(carve_);
}

Shape NavObstacle::GetShape() const
{
    const Transform& at = GetTransform();
    return Shape::Box(at.ToWorld(center_), glm::abs(at.Scale() * size_), at.Rotation());
}

void NavObstacle::Describe(Fields& fields)
{
    fields("center", center_)("size", size_)("carve", carve_);
}

} // namespace Engine
