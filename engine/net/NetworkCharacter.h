#pragma once

#include "engine/net/CharacterProcessor.h"
#include "engine/net/NetworkTransform.h"
#include "engine/net/RolledBack.h"

namespace Engine {

class CharacterMover;

// Walks a figure of a match, the same way on the server and on its player's phone: beside a CharacterMover,
// which tells its size, and a NetworkTransform. It knows ground, walls, slopes and gravity; where to go and
// how fast its processors say.
//
// While a frame is rendered these operations change only what is shown, until the next ticks.
class NetworkCharacter : public NetworkBehaviour
{
public:
    Networked<Millimetres> DynamicVelocity{this, "DynamicVelocity"}; // of falls and pushes
    Networked<bool> IsGrounded{this, "IsGrounded"};

    void AddProcessor(CharacterProcessor& processor);
    const CharacterMotion& Motion() const { return *motion_; }

    void SetInputDirection(Vec3 direction);
    void SetKinematicVelocity(Vec3 velocity);
    void SetExternalVelocity(Vec3 velocity);
    void SetDynamicVelocity(Vec3 velocity);
    // The figure stays upright: only where it looks along the ground counts.
    void SetLookRotation(float yaw); // degrees
    void SetLookRotation(Quat rotation);
    // At once: neither is it shown on the way, nor can it be hit there.
    void SetPosition(Vec3 position);

    // In metres per second, as it is seen to move; on every peer.
    float RealSpeed() const;

    void OnCreated() override;
    void BeforeTicks() override;
    int TickOrder() const override { return 100; } // after whoever hands it the input
    void OnTick() override;

private:
    bool IsOnlyShown() const;
    void Step();

    RolledBack<CharacterMotion> motion_{this};
    std::vector<Ref<CharacterProcessor>> processors_; // by priority
    Ref<CharacterMover> mover_;
    Ref<NetworkTransform> place_;
    float realSpeed_ = 0; // of the last tick that ran here
};

} // namespace Engine
