#pragma once

#include "engine/math/Math.h"

namespace Engine {

// What a figure's next step is made of. It stays from tick to tick, and returns where ticks run again.
struct CharacterMotion
{
    Vec3 inputDirection{0}; // of the stick
    float maxGroundAngle = 50;
    Vec3 gravity{0, -20, 0};
    Vec3 kinematicDirection{0}; // where it walks
    Vec3 kinematicVelocity{0};  // how it walks there
    Vec3 externalVelocity{0};   // what carries it along, in the next step only
};

// Steers a NetworkCharacter: asked in every tick, in this order, for what it wants to write. While none of
// a figure's processors is active the figure stays where it is; it doesn't even fall.
class CharacterProcessor
{
public:
    virtual ~CharacterProcessor() = default;
    virtual int Priority() const { return 0; } // higher ones first, so that lower ones have the last word
    virtual bool IsProcessing() const = 0;

    virtual void SetInputProperties(CharacterMotion&) {} // ground and gravity
    virtual void SetKinematicDirection(CharacterMotion&) {}
    virtual void SetKinematicVelocity(CharacterMotion&) {}
    virtual void OnStay(const CharacterMotion&) {} // after the step, whether it stands on something or not
};

} // namespace Engine
