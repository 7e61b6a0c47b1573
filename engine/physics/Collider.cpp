#include "engine/physics/Collider.h"

#include "engine/content/Fields.h"
#include "engine/physics/PhysicsWorld.h"
#include "engine/scene/World.h"

#include <algorithm>

namespace Engine {

namespace {

const RegisterComponent<BoxCollider> box("BoxCollider");
const RegisterComponent<SphereCollider> sphere("SphereCollider");
const RegisterComponent<CapsuleCollider> capsule("CapsuleCollider");
const RegisterComponent<CylinderCollider> cylinder("CylinderCollider");

} // namespace

void Collider::OnEnabled()
{
    GetWorld().System<PhysicsWorld>().Add(*this);
}

void Collider::OnDisabled()
{
    GetWorld().System<PhysicsWorld>().Remove(*this);
}

void Collider::Describe(Fields& fields)
{
    fields("layer", layer_)("trigger", trigger_)("walkable", walkable_);
}

void Collider::SetLayer(Layer layer)
{
    layer_ = layer;
    Changed();
}

void Collider::SetTrigger(bool trigger)
{
    trigger_ = trigger;
    Changed();
}

void Collider::SetWalkable(bool walkable)
{
    walkable_ = walkable;
    Changed();
}

void Collider::Changed()
{
    if (slot_ >= 0)
        GetWorld().System<PhysicsWorld>().Refresh(*this);
}

void BoxCollider::SetBox(Vec3 center, Vec3 size)
{
    center_ = center;
    size_ = size;
    Changed();
}

Shape BoxCollider::GetShape() const
{
    const Transform& at = GetTransform();
    return Shape::Box(at.ToWorld(center_), glm::abs(at.Scale() * size_), at.Rotation());
}

void BoxCollider::Describe(Fields& fields)
{
    Collider::Describe(fields);
    fields("center", center_)("size", size_);
    fields.Check(size_.x >= 0 && size_.y >= 0 && size_.z >= 0, "size", "three lengths");
}

void SphereCollider::SetSphere(Vec3 center, float radius)
{
    center_ = center;
    radius_ = radius;
    Changed();
}

Shape SphereCollider::GetShape() const
{
    const Transform& at = GetTransform();
    const Vec3 scale = glm::abs(at.Scale());
    return Shape::Sphere(at.ToWorld(center_), radius_ * std::max({scale.x, scale.y, scale.z}));
}

void SphereCollider::Describe(Fields& fields)
{
    Collider::Describe(fields);
    fields("center", center_)("radius", radius_);
    fields.Check(radius_ >= 0, "radius", "a length");
}

void CapsuleCollider::SetCapsule(Vec3 center, float radius, float height)
{
    center_ = center;
    radius_ = radius;
    height_ = height;
    Changed();
}

Shape CapsuleCollider::GetShape() const
{
    const Transform& at = GetTransform();
    const Vec3 scale = glm::abs(at.Scale());
    return Shape::Capsule(at.ToWorld(center_), radius_ * std::max(scale.x, scale.z), height_ * scale.y,
                          at.Rotation());
}

void CapsuleCollider::Describe(Fields& fields)
{
    Collider::Describe(fields);
    fields("center", center_)("radius", radius_)("height", height_);
    fields.Check(radius_ >= 0, "radius", "a length");
    fields.Check(height_ >= 0, "height", "a length");
}

void CylinderCollider::SetCylinder(Vec3 center, float radius, float height)
{
    center_ = center;
    radius_ = radius;
    height_ = height;
    Changed();
}

Shape CylinderCollider::GetShape() const
{
    const Transform& at = GetTransform();
    const Vec3 scale = glm::abs(at.Scale());
    return Shape::Cylinder(at.ToWorld(center_), radius_ * std::max(scale.x, scale.z), height_ * scale.y,
                           at.Rotation());
}

void CylinderCollider::Describe(Fields& fields)
{
    Collider::Describe(fields);
    fields("center", center_)("radius", radius_)("height", height_);
    fields.Check(radius_ >= 0, "radius", "a length");
    fields.Check(height_ >= 0, "height", "a length");
}

} // namespace Engine
