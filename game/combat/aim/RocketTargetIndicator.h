#pragma once

#include "engine/scene/Component.h"

namespace Tovak {

// Marks the sign on the ground under a falling rocket.
class RocketTargetIndicator : public Engine::Component
{
};

} // namespace Tovak
