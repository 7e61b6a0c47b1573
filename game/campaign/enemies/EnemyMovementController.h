#pragma once

#include "game/campaign/units/BaseMovementController.h"

namespace Tovak {

// Walks an enemy, and lets it be thrown back by blows.
class EnemyMovementController : public BaseMovementController
{
public:
    // One frame's part of it, in metres a second, unless something stands in the way.
    void Push(Engine::Vec3 force);
};

} // namespace Tovak
