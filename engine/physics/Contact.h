#pragma once

#include "engine/math/Math.h"

namespace Engine {

class Collider;

// Two solid surfaces that touch, as one of the two objects sees it.
struct Contact
{
    Collider& other;
    Vec3 point;
    Vec3 normal; // away from the other
};

} // namespace Engine
