#pragma once

namespace Engine {
class Fields;
}

namespace Tovak {

class ServiceRoster;

// What live operations bring to the game: their settings in the main scene and their services.
struct LiveOpsRoom
{
    void Describe(Engine::Fields& fields);
    void Register(ServiceRoster& services) const;
};

} // namespace Tovak
