#pragma once

namespace Engine {
class Fields;
}

namespace Tovak {

class ServiceRoster;

// What combat brings to the game: its settings in the main scene, its services and trackers.
struct CombatRoom
{
    void Describe(Engine::Fields& fields);
    void Register(ServiceRoster& services) const;
};

} // namespace Tovak
