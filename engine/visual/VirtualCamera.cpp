/*
 * Moves each enabled virtual camera after its target and then carries the real camera along. Draw
 * runs Follow, which updates the unshaken place_, before Carry, which adds the shake for showing
 * only.
 */
#include "engine/visual/VirtualCamera.h"

#include "engine/content/Fields.h"
#include "engine/scene/World.h"
#include "engine/visual/CameraImpulses.h"

#include <algorithm>
#include <cmath>

namespace Engine {

const RegisterComponent<VirtualCamera> registration("VirtualCamera");

void VirtualCamera::OnEnabled()
{
    GetWorld().System<VirtualCameras>().cameras_.push_back(this);
    placed_ = false;
}

void VirtualCamera::OnDisabled()
{
    std::erase(GetWorld().System<VirtualCameras>().cameras_, this);
}

void VirtualCamera::OnTargetMoved(const SceneObject* target, Vec3 delta)
{
    if (follow == target)
        place_ += delta;
}

void VirtualCamera::Follow(float seconds)
{
    if (!follow) {
        // The object's position is read just once; later it holds the shake from Carry, which
        // would add up.
        place_ = placed_ ? place_ : GetTransform().Position();
        placed_ = true;
        return;
    }
    const Vec3 wanted = follow->Position() + offset + lean;
    // The first placing lands on the target without gliding.
    if (!std::exchange(placed_, true)) {
        place_ = wanted;
        return;
    }
    const Quat rotation = GetTransform().Rotation();
    // Into the camera's own axes, since damping is given along those.
    Vec3 way = glm::inverse(rotation) * (wanted - place_);
    // Leaves a hundredth after `damping` seconds at any frame rate: with damping 1, half a second
    // covers 1 - 0.1 = 0.9 of the way. Zero damping covers all of it.
    for (int axis = 0; axis < 3; ++axis)
        if (damping[axis] > 0)
            way[axis] *= 1 - std::pow(0.01f, seconds / damping[axis]);
    place_ += rotation * way;
}

void VirtualCamera::Carry()
{
    const Quat rotation = GetTransform().Rotation();
    const Vec3 shake = GetWorld().System<CameraImpulses>().OffsetAt(place_) * impulseGain;
    GetTransform().SetPosition(place_ + shake);
    if (camera)
        camera->SetPose(place_ + shake, rotation);
}

void VirtualCamera::Describe(Fields& f)
{
    f("follow", follow)("camera", camera)("offset", offset)("damping", damping)("impulseGain", impulseGain);
}

void VirtualCameras::Draw()
{
    const float seconds = World::Get().GetTime().Delta();
    for (VirtualCamera* camera : cameras_) {
        camera->Follow(seconds);
        camera->Carry();
    }
}

} // namespace Engine
