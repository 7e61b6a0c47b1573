#pragma once

#include <memory>

namespace Engine {
class Fields;
}

namespace Tovak {

class IState;
class ServiceRoster;
struct BossSources;
struct GameFlow;

// What the campaign brings to the game: its settings in the main scene, its services, trackers and
// game states.
struct CampaignRoom
{
    std::shared_ptr<BossSources> bosses;

    CampaignRoom();
    void Describe(Engine::Fields& fields);
    void Register(ServiceRoster& services) const;
    std::shared_ptr<IState> MakeInMapState(const GameFlow& flow) const;
    std::shared_ptr<IState> MakeCombatTutorialState(const GameFlow& flow) const;
};

} // namespace Tovak
