#pragma once

#include "engine/math/Math.h"
#include "engine/scene/System.h"

#include <vector>

namespace Engine {

class Fields;

enum class ImpulseShape
{
    Recoil,    // out at once, back slowly
    Bump,      // out and back, once
    Explosion, // a few quick swings that die away
    Rumble     // many small ones
};

// How a shock of the camera runs.
struct ImpulseDefinition
{
    ImpulseShape shape = ImpulseShape::Explosion;
    float duration = 0.5f;
    float fullRange = 15; // metres within which it is felt at full strength
    float range = 40;     // beyond this it is not felt
    void Describe(Fields& fields);
};

// The shocks that run through the world now.
class CameraImpulses : public System
{
public:
    void Play(const ImpulseDefinition& definition, Vec3 position, Vec3 velocity);
    Vec3 OffsetAt(Vec3 position) const;
    void Animate(float seconds) override;
    void Clear() { running_.clear(); }

private:
    struct Running
    {
        ImpulseDefinition definition;
        Vec3 position, velocity;
        float age = 0;
    };
    std::vector<Running> running_;
};

} // namespace Engine
