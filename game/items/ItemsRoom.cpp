/*
 * Brings the items' settings in from the main scene and offers the items' services to the roster.
 * Describe reads the settings and checks those that must be named; Register adds the services,
 * four with a function that makes them and three as components. The functions read the settings
 * only when they run, not when they are added.
 */
#include "game/items/ItemsRoom.h"

#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "game/core/ServiceRoster.h"
#include "game/items/IItemsService.h"
#include "game/items/ResourcesService.h"
#include "game/items/containers/ContainerCeremonyService.h"
#include "game/items/containers/IContainerService.h"
#include "game/items/pickables/IPickablesService.h"
#include "game/items/progress/PlayerLevelDatabase.h"
#include "game/items/progress/PlayerLevelService.h"
#include "game/items/progress/UpgradeDatabase.h"
#include "game/items/progress/UpgradesService.h"
#include "game/ui/screens/containers/ContainerCeremonyUIController.h"

namespace Tovak {

void ItemsRoom::Describe(Engine::Fields& f)
{
    f("playerLevelDB", playerLevelDB)("upgrades", upgrades);
    f("ceremonyStage", ceremonyStage)("ceremonyScreen", ceremonyScreen);
    // The checks come after the fields are read, since before that the pointers would still be
    // null.
    f.Check(playerLevelDB != nullptr, "playerLevelDB", "the name of the player's levels");
    f.Check(upgrades != nullptr, "upgrades", "the name of the list of upgrades");
    f.Check(ceremonyStage != nullptr, "ceremonyStage", "the template of the boxes' stage");
}

void ItemsRoom::Register(ServiceRoster& services) const
{
    services.Add<IResourcesService>([] { return std::make_shared<ResourcesService>(); });
    // Captures this, not a copy of the setting, so the room must stay alive and in place for as
    // long as the roster may call the function.
    services.Add<IPlayerLevelService>([this] { return std::make_shared<PlayerLevelService>(playerLevelDB); });
    // upgrades is dereferenced when the service is made, so it must be set by then.
    services.Add<IUpgradesService>(
        [this] { return std::make_shared<UpgradesService>(upgrades->allUpgrades); });
    services.Add<IContainerCeremonyService>(
        [this] { return std::make_shared<ContainerCeremonyService>(*ceremonyStage, *ceremonyScreen); });
    // These are named by interface alone, with no function to make them. ItemsService, for one, is
    // a component that gets its tables through its own Describe.
    services.AddComponent<IItemsService>();
    services.AddComponent<IPickablesService>();
    services.AddComponent<IContainerService>();
}

} // namespace Tovak
