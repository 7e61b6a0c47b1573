#pragma once

namespace Engine {
class Collider;
}

namespace Tovak {

class IAttackable;

// Whom a boss runs over or blows up: the hero and turrets. None for everybody else.
IAttackable* VictimOf(Engine::Collider& other);

} // namespace Tovak
