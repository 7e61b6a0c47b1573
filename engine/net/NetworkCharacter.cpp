#include "engine/net/NetworkCharacter.h"

#include "engine/math/Flat.h"
#include "engine/net/NetworkObject.h"
#include "engine/net/Runner.h"
#include "engine/physics/CharacterMover.h"

#include <algorithm>

namespace Engine {

namespace {

constexpr float GroundReach = 0.3f; // so far below its feet a walking figure keeps to the ground
constexpr float Friction = 20;      // metres per second, every second

const RegisterComponent<NetworkCharacter> registration("NetworkCharacter");

} // namespace

void NetworkCharacter::OnCreated()
{
    mover_ = Find<CharacterMover>();
    place_ = Find<NetworkTransform>();
}

void NetworkCharacter::AddProcessor(CharacterProcessor& processor)
{
    const auto isBefore = [](const auto& a, const auto& b) { return a->Priority() > b->Priority(); };
    std::erase_if(processors_, [](const auto& known) { return !known; });
    processors_.insert(std::upper_bound(processors_.begin(), processors_.end(), Ref(processor), isBefore),
                       processor);
}

// On the server nobody else takes back what was only shown.
void NetworkCharacter::BeforeTicks()
{
    if (HasStateAuthority())
        GetTransform().SetRotation(place_->Rotation.Get());
}

void NetworkCharacter::OnTick()
{
    if (!GetNetworkObject().IsSimulated())
        return;
    std::erase_if(processors_, [](const auto& processor) { return !processor; });
    const auto tell = [this](auto stage) {
        bool told = false;
        for (size_t i = 0; i < processors_.size(); ++i)
            if (CharacterProcessor* processor = processors_[i].Get();
                processor && processor->IsProcessing()) {
                (processor->*stage)(*motion_);
                told = true;
            }
        return told;
    };
    realSpeed_ = 0;
    if (!tell(&CharacterProcessor::SetInputProperties))
        return;
    tell(&CharacterProcessor::SetKinematicDirection);
    tell(&CharacterProcessor::SetKinematicVelocity);
    const Vec3 before = GetTransform().Position();
    Step();
    realSpeed_ = Distance(before, GetTransform().Position()) * TicksPerSecond;
    tell(&CharacterProcessor::OnStay);
}

void NetworkCharacter::Step()
{
    mover_->SetMaxSlope(motion_->maxGroundAngle);
    const Vec3 before = GetTransform().Position();
    Vec3 falling = Vec3(DynamicVelocity.Get()) + motion_->gravity * SecondsPerTick;
    const Vec3 velocity =
        motion_->kinematicVelocity + std::exchange(motion_->externalVelocity, Vec3(0)) + falling;
    bool grounded = false;
    if (IsGrounded && velocity.y <= 0) { // downhill, too
        mover_->Move(Vec3(velocity.x, 0, velocity.z) * SecondsPerTick - Up * GroundReach);
        grounded = mover_->IsGrounded();
        if (!grounded)
            GetTransform().SetPosition(before);
    }
    if (!grounded) {
        mover_->Move(velocity * SecondsPerTick);
        grounded = mover_->IsGrounded();
    }
    if (grounded)
        falling = MoveTowards(Vec3(falling.x, 0, falling.z), Vec3(0), Friction * SecondsPerTick);
    IsGrounded = grounded;
    DynamicVelocity = falling;
}

bool NetworkCharacter::IsOnlyShown() const
{
    return IsSpawned() && GetRunner().IsRendering();
}

void NetworkCharacter::SetInputDirection(Vec3 direction)
{
    if (!IsOnlyShown())
        motion_->inputDirection = direction;
}

void NetworkCharacter::SetKinematicVelocity(Vec3 velocity)
{
    if (!IsOnlyShown())
        motion_->kinematicVelocity = velocity;
}

void NetworkCharacter::SetExternalVelocity(Vec3 velocity)
{
    if (!IsOnlyShown())
        motion_->externalVelocity = velocity;
}

void NetworkCharacter::SetDynamicVelocity(Vec3 velocity)
{
    if (!IsOnlyShown())
        DynamicVelocity = velocity;
}

void NetworkCharacter::SetLookRotation(float yaw)
{
    SetLookRotation(FromEuler({0, yaw, 0}));
}

void NetworkCharacter::SetLookRotation(Quat rotation)
{
    const Vec3 ahead = rotation * Forward;
    GetTransform().SetRotation(LookRotation(Flat(ahead)));
    if (IsSpawned() && !IsOnlyShown()) // also between ticks, as when it is placed somewhere
        place_->Rotation = GetTransform().Rotation();
}

void NetworkCharacter::SetPosition(Vec3 position)
{
    if (!IsOnlyShown())
        place_->Teleport(position, GetTransform().Rotation());
}

float NetworkCharacter::RealSpeed() const
{
    if (!IsSpawned() || GetNetworkObject().IsSimulated())
        return realSpeed_;
    const auto place = place_->Position.Between();
    const auto teleports = place_->Teleports.Between();
    if (place.toTick == place.fromTick || teleports.from != teleports.to)
        return 0;
    return Distance(place.from, place.to) * TicksPerSecond /
           static_cast<float>(place.toTick - place.fromTick);
}

} // namespace Engine
