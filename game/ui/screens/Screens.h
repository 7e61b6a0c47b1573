#pragma once

#include "engine/scene/Ref.h"

namespace Engine {
class Fields;
}

namespace Tovak {

class IConfirmUIPanelService;
class IConsentPanelUIService;
class IContainerPopUp;
class IErrorPopUpUIService;
class IInfoPanelUIService;
class IInventoryUIService;
class IItemInfoService;
class ILanguageUIService;
class ILoadingUIService;
class IMultiplayerInRoomUIService;
class IMultiplayerSearchingUIService;
class IRankRewardsUIService;
class IRankUIService;
class ISettingsUIService;
class ITutorialUIService;
class IUserNameSetterUIService;
class MainMenuUIController;
class MapsUIController;
class ServiceRoster;

// The main scene's screens that must be reachable before any other object of it is created.
struct Screens
{
    Engine::Ref<MainMenuUIController> mainMenu;
    Engine::Ref<ISettingsUIService> settings;
    Engine::Ref<IContainerPopUp> containerPopUp;
    Engine::Ref<IInventoryUIService> inventory;
    Engine::Ref<MapsUIController> map;
    Engine::Ref<IInfoPanelUIService> infoPanel;
    Engine::Ref<IUserNameSetterUIService> userNameSetter;
    Engine::Ref<IErrorPopUpUIService> errorPopUp;
    Engine::Ref<IConfirmUIPanelService> confirmPanel;
    Engine::Ref<IConsentPanelUIService> consent;
    Engine::Ref<ILanguageUIService> language;
    Engine::Ref<IItemInfoService> itemInfo;
    Engine::Ref<ILoadingUIService> loading;
    Engine::Ref<ITutorialUIService> tutorial;
    Engine::Ref<IMultiplayerInRoomUIService> inRoom;
    Engine::Ref<IMultiplayerSearchingUIService> searching;
    Engine::Ref<IRankUIService> rank;
    Engine::Ref<IRankRewardsUIService> rankRewards;

    void Describe(Engine::Fields& fields);
    void Register(ServiceRoster& services) const;
};

} // namespace Tovak
