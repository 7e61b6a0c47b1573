#pragma once

#include "engine/scene/Ref.h"

#include <memory>

namespace Engine {
class Fields;
}

namespace Tovak {

class IState;
class MultiplayerManager;
class ServiceRoster;
struct GameFlow;

// What matches bring to the game: their settings in the main scene, their services, trackers and
// game state.
struct MultiplayerRoom
{
    Engine::Ref<MultiplayerManager> manager;

    void Describe(Engine::Fields& fields);
    void Register(ServiceRoster& services) const;
    static void AddTrackers(); // of what stands in arenas, on match servers too
    std::shared_ptr<IState> MakeMultiplayerState(const GameFlow& flow) const;
};

} // namespace Tovak
