#pragma once

#include <memory>
#include <vector>

namespace Engine {
class Fields;
}

namespace Tovak {

class ServiceRoster;
class TumbraPassSeasonData;

// What live operations bring to the game: their settings in the main scene and their services.
struct LiveOpsRoom
{
    std::vector<std::shared_ptr<TumbraPassSeasonData>> seasons; // the first that contains today is played

    void Describe(Engine::Fields& fields);
    void Register(ServiceRoster& services) const;
};

} // namespace Tovak
