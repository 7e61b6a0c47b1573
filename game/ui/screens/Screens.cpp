#include "game/ui/screens/Screens.h"

#include "engine/content/Fields.h"
#include "engine/scene/SceneObject.h"
#include "game/core/ServiceRoster.h"
#include "game/ui/framework/popups/IConfirmUIPanelService.h"
#include "game/ui/framework/popups/IErrorPopUpUIService.h"
#include "game/ui/framework/popups/IInfoPanelUIService.h"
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

void Screens::Describe(Engine::Fields& f)
{
    f("mainMenu", mainMenu)("settings", settings)("map", map)("infoPanel", infoPanel)("userNameSetter",
                                                                                      userNameSetter);
    f("errorPopUp", errorPopUp)("confirmPanel",
                                confirmPanel)("consent", consent)("language", language)("loading", loading);
    f("itemInfo", itemInfo)("containerPopUp", containerPopUp);
    f("inventory", inventory)("tutorial", tutorial)("inRoom", inRoom)("searching", searching);
    f("rank", rank)("rankRewards", rankRewards);
}

void Screens::Register(ServiceRoster& services) const
{
    services.Add<IMenuUIService>([this] { return std::make_shared<MenuUIService>(*mainMenu); });
    services.Add(settings.Get());
    services.Add<IContainersUIService>(
        [this] { return std::make_shared<ContainersUIService>(*containerPopUp, *confirmPanel); });
    services.Add(inventory.Get());
    services.Add<IMapUIService>([this] { return std::make_shared<MapUIService>(*map); });
    services.Add(infoPanel.Get());
    services.Add(userNameSetter.Get());
    services.Add(errorPopUp.Get());
    services.Add(confirmPanel.Get());
    services.Add(consent.Get());
    services.Add(language.Get());
    services.Add(itemInfo.Get());
    services.Add(loading.Get());
    services.Add(tutorial.Get());
    services.Add(inRoom.Get());
    services.Add(searching.Get());
    services.Add(rank.Get());
    services.Add(rankRewards.Get());
}

} // namespace Tovak
