/*
 * Connects the campaign to the rest of the game. Register adds its trackers and services, while
 * the two Make methods build a new state on each call and give it the GameFlow callback it needs.
 * The boss sources are created once, filled through Describe and shared with the in-map states.
 */
#include "game/campaign/CampaignRoom.h"

#include "engine/content/Fields.h"
#include "game/campaign/IMapsManagerService.h"
#include "game/campaign/ITutorialService.h"
#include "game/campaign/levels/BossSources.h"
#include "game/campaign/levels/InGameGameState.h"
#include "game/campaign/levels/InGameManager.h"
#include "game/campaign/tutorial/CombatTutorialState.h"
#include "game/core/GameFlow.h"
#include "game/core/ServiceRoster.h"

namespace Tovak {

// Declarations are enough, as these types serve here only as template arguments to AddTrackers.
class BaseSpawner;
class Bench;
class BossSpawnPoint;
class CameraStartPoint;
class Cannon;
class CannonPoint;
class CombatTutorialEndPoint;
class CombatTutorialSpawner;
class DazuFinishPoint;
class DizFinishPoint;
class DockObstacle;
class FinishPoint;
class LightTrackable;
class MapRoot;
class PlayerSpawnPoint;
class SpawnPoint;
class StartPoint;
class WalkToPoint;
class WanderPoint;
class WhistlePoint;

// Describe dereferences bosses, so it has to exist from the start.
CampaignRoom::CampaignRoom() : bosses(std::make_shared<BossSources>()) {}

void CampaignRoom::Describe(Engine::Fields& f)
{
    f("bosses", *bosses);
}

void CampaignRoom::Register(ServiceRoster& services) const
{
    services.AddTrackers<WanderPoint, Bench, FinishPoint, StartPoint, DazuFinishPoint, DizFinishPoint, Cannon,
                         CannonPoint, BaseSpawner, CombatTutorialSpawner, CameraStartPoint,
                         CombatTutorialEndPoint, DockObstacle, LightTrackable, MapRoot, WhistlePoint,
                         BossSpawnPoint, WalkToPoint, SpawnPoint, PlayerSpawnPoint>();
    services.Add<IInGameManager>([] { return std::make_shared<InGameManager>(); });
    services.AddComponent<IMapsManagerService>();
    services.AddComponent<ITutorialService>();
}

std::shared_ptr<IState> CampaignRoom::MakeInMapState(const GameFlow& flow) const
{
    // The state shares ownership of the sources, so they stay alive as long as it holds them.
    return std::make_shared<InGameGameState>(bosses, flow.ReturnToHub);
}

std::shared_ptr<IState> CampaignRoom::MakeCombatTutorialState(const GameFlow& flow) const
{
    return std::make_shared<CombatTutorialState>(flow.FinishCombatTutorial);
}

} // namespace Tovak
