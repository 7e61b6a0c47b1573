/*
 * Connects the screens of the main scene with the code that uses them through service interfaces.
 * Describe names the fields so that they can be filled, and Register then hands the screens to
 * ServiceProvider, where other code finds them by interface. Most screens are registered as they
 * are, while the menu, the containers and the map are wrapped in a service object made on the
 * spot. Describe has to do its work first, because Register uses the fields as they stand.
 */
#include "game/flow/Screens.h"

#include "engine/content/Fields.h"
#include "engine/scene/SceneObject.h"
#include "game/core/ServiceProvider.h"
#include "game/ui/framework/popups/IConfirmUIPanelService.h"
#include "game/ui/framework/popups/IErrorPopUpUIService.h"
#include "game/ui/framework/popups/IInfoPanelUIService.h"
#include "game/ui/screens/containers/ContainerCeremonyUIController.h"
#include "game/ui/screens/containers/ContainersUIService.h"
#include "game/ui/screens/inventory/IInventoryUIService.h"
#include "game/ui/screens/inventory/IItemInfoService.h"
#include "game/ui/screens/map/MapsUIController.h"
#include "game/ui/screens/matchmaking/IMultiplayerInRoomUIService.h"
#include "game/ui/screens/matchmaking/IMultiplayerSearchingUIService.h"
#include "game/ui/screens/popups/IConsentPanelUIService.h"
#include "game/ui/screens/popups/ILanguageUIService.h"
#include "game/ui/screens/popups/IUserNameSetterUIService.h"
#include "game/ui/screens/ranking/IRankRewardsUIService.h"
#include "game/ui/screens/ranking/IRankUIService.h"
#include "game/ui/screens/settings/ISettingsUIService.h"
#include "game/ui/screens/start/ILoadingUIService.h"
#include "game/ui/screens/start/MenuUIService.h"
#include "game/ui/screens/tutorial/ITutorialUIService.h"

namespace Tovak {

// The strings are the names under which the fields are known outside the code, so they have to
// change together with whatever uses them.
void Screens::Describe(Engine::Fields& f)
{
    f("mainMenu", mainMenu)("settings", settings)("map", map)("infoPanel", infoPanel)("userNameSetter",
                                                                                      userNameSetter);
    f("errorPopUp", errorPopUp)("confirmPanel",
                                confirmPanel)("consent", consent)("language", language)("loading", loading);
    f("itemInfo", itemInfo)("containerPopUp", containerPopUp)("containerCeremony", containerCeremony);
    f("inventory", inventory)("tutorial", tutorial)("inRoom", inRoom)("searching", searching);
    f("rank", rank)("rankRewards", rankRewards);
}

// Dereferences mainMenu, containerPopUp, confirmPanel and map, so these four must be set before
// the call.
void Screens::Register() const
{
    using Services = ServiceProvider;
    // The interface is named because the type would otherwise be deduced from the argument, as the
    // concrete MenuUIService. The same goes for the containers and the map below.
    Services::AddOrReplaceService<IMenuUIService>(std::make_shared<MenuUIService>(*mainMenu));
    // No type is named here, so it is deduced from what Get returns: the field's declared type
    // decides it.
    Services::AddOrReplaceService(settings.Get());
    // This service works with two screens. The confirm panel is lent to it and is also registered
    // as a service of its own below.
    Services::AddOrReplaceService<IContainersUIService>(
        std::make_shared<ContainersUIService>(*containerPopUp, *confirmPanel));
    Services::AddOrReplaceService(inventory.Get());
    Services::AddOrReplaceService<IMapUIService>(std::make_shared<MapUIService>(*map));
    Services::AddOrReplaceService(infoPanel.Get());
    Services::AddOrReplaceService(userNameSetter.Get());
    Services::AddOrReplaceService(errorPopUp.Get());
    Services::AddOrReplaceService(confirmPanel.Get());
    Services::AddOrReplaceService(consent.Get());
    Services::AddOrReplaceService(language.Get());
    Services::AddOrReplaceService(itemInfo.Get());
    Services::AddOrReplaceService(loading.Get());
    Services::AddOrReplaceService(tutorial.Get());
    Services::AddOrReplaceService(inRoom.Get());
    Services::AddOrReplaceService(searching.Get());
    Services::AddOrReplaceService(rank.Get());
    Services::AddOrReplaceService(rankRewards.Get());
}

} // namespace Tovak
