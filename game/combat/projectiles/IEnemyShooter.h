#pragma once

namespace Tovak {

// Marks the component of a unit whose bullets hit the hero's side and not its own.
class IEnemyShooter
{
public:
    virtual ~IEnemyShooter() = default;
};

} // namespace Tovak
