#include "engine/scene/Transform.h"

namespace Engine {

namespace {

Vec3 Divided(Vec3 a, Vec3 b)
{
    return {b.x != 0 ? a.x / b.x : 0, b.y != 0 ? a.y / b.y : 0, b.z != 0 ? a.z / b.z : 0};
}

} // namespace

void Transform::SetLocalPosition(Vec3 position)
{
    Settled();
    localPosition_ = position;
    Moved();
}

void Transform::SetLocalRotation(Quat rotation)
{
    Settled();
    localRotation_ = rotation;
    Moved();
}

void Transform::SetLocalScale(Vec3 scale)
{
    Settled();
    localScale_ = scale;
    Moved();
}

void Transform::SetLocal(Vec3 position, Quat rotation, Vec3 scale)
{
    Settled();
    localPosition_ = position;
    localRotation_ = rotation;
    localScale_ = scale;
    Moved();
}

void Transform::SetPosition(Vec3 position)
{
    SetLocalPosition(above_ ? above_->ToLocal(position) : position);
}

void Transform::SetRotation(Quat rotation)
{
    SetLocalRotation(above_ ? glm::inverse(above_->Rotation()) * rotation : rotation);
}

void Transform::SetPose(Vec3 position, Quat rotation)
{
    SetPosition(position);
    SetRotation(rotation);
}

void Transform::LookAt(Vec3 point)
{
    const Vec3 direction = point - Position();
    if (Normalized(direction) != Vec3(0))
        SetRotation(LookRotation(direction));
}

void Transform::Rotate(Vec3 eulerDegrees)
{
    SetLocalRotation(LocalRotation() * FromEuler(eulerDegrees));
}

Vec3 Transform::ToWorld(Vec3 localPoint) const
{
    return Position() + Rotation() * (Scale() * localPoint);
}

Vec3 Transform::ToLocal(Vec3 worldPoint) const
{
    return Divided(glm::inverse(Rotation()) * (worldPoint - Position()), Scale());
}

void Transform::Moved()
{
    if (stale_)
        return;
    stale_ = true;
    ++moves_;
    if (reportTo_)
        reportTo_->push_back(this);
    for (Transform* child : below_)
        child->Moved();
}

void Transform::Refresh() const
{
    Settled();
    if (above_) {
        const Transform& parent = above_->Fresh();
        position_ = parent.position_ + parent.rotation_ * (parent.scale_ * localPosition_);
        rotation_ = parent.rotation_ * localRotation_;
        scale_ = parent.scale_ * localScale_;
    } else {
        position_ = localPosition_;
        rotation_ = localRotation_;
        scale_ = localScale_;
    }
    stale_ = false;
}

} // namespace Engine
