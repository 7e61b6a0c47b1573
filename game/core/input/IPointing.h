#pragma once

#include "game/core/input/InputData.h"

namespace Tovak {

// Beside the aim stick: tells where a mouse points from the hero.
class IPointing
{
public:
    virtual ~IPointing() = default;
    virtual AttackInputArgs Pointed() const = 0; // no direction when a finger plays, or taps a button
};

} // namespace Tovak
