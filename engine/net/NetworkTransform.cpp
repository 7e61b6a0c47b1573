#include "engine/net/NetworkTransform.h"

#include "engine/net/Runner.h"

namespace Engine {

namespace {

const RegisterComponent<NetworkTransform> registration("NetworkTransform");

} // namespace

void NetworkTransform::OnSpawned()
{
    if (!ShowsReceived())
        Keep();
}

void NetworkTransform::BeforeTicks()
{
    if (!HasStateAuthority())
        GetTransform().SetPose(Position.Get(), Rotation.Get());
}

void NetworkTransform::OnTick()
{
    if (ShowsReceived())
        return;
    Keep();
    if (GetRunner().IsResimulation()) {
        if (Tick() == last_.tick && Teleports == last_.teleports)
            correction_ += last_.position - Vec3(Position.Get());
        return;
    }
    last_ = {Tick(), Teleports, Position.Get()};
}

void NetworkTransform::AfterTicks()
{
    if (ShowsReceived())
        return Glide();
    constexpr float Fading = 0.85f, Jump = 2, Done = 0.001f;
    const float length = Length(correction_);
    correction_ = length > Jump || length < Done ? Vec3(0) : correction_ * Fading;
    if (!HasStateAuthority())
        GetTransform().SetPosition(Vec3(Position.Get()) + correction_);
}

void NetworkTransform::Teleport(Vec3 position, Quat rotation)
{
    GetTransform().SetPose(position, rotation);
    if (!IsSpawned() || ShowsReceived())
        return;
    Teleports++;
    correction_ = Vec3(0);
    Keep();
}

// From the rounded pose everybody computes on.
void NetworkTransform::Keep()
{
    Position = GetTransform().Position();
    Rotation = GetTransform().Rotation();
    GetTransform().SetPose(Position.Get(), Rotation.Get());
}

bool NetworkTransform::ShowsReceived() const
{
    return !GetNetworkObject().IsSimulated();
}

void NetworkTransform::Glide()
{
    const auto position = Position.Between();
    const auto rotation = Rotation.Between();
    const auto teleports = Teleports.Between();
    const float way = teleports.from == teleports.to ? position.alpha : 0;
    GetTransform().SetPose(Lerp(position.from, position.to, way), Slerp(rotation.from, rotation.to, way));
}

} // namespace Engine
