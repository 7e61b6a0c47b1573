/*
 * Fixes one order for the game's services by listing their interfaces as template arguments of a
 * single call. The rooms add their services to the roster separately, as ItemsRoom does, and the
 * order of those calls need not match this one. No interface is used beyond its name here, so none
 * of their headers is included.
 */
#include "game/flow/ServiceOrder.h"

#include "game/core/ServiceRoster.h"

namespace Tovak {

// Declarations are enough for naming a type in the list below. A new service needs both a line
// here, or its header, and a place in that list.
class ICameraService;
class ICashShopService;
class ICollectablesService;
class ICombatService;
class IConfirmUIPanelService;
class IConsentPanelUIService;
class IContainerCeremonyService;
class IContainerService;
class IContainersUIService;
class IDailyLoginRewardsService;
class IErrorPopUpUIService;
class IFortuneWheelService;
class IIdGeneratorService;
class IInGameManager;
class IInfoPanelUIService;
class IInputService;
class IInventoryUIService;
class IItemInfoService;
class IItemsService;
class ILanguageUIService;
class ILoadingUIService;
class ILocalizationService;
class IMapUIService;
class IMapsManagerService;
class IMenuUIService;
class IMissionsService;
class IMultiplayerInRoomUIService;
class IMultiplayerSearchingUIService;
class INotificationService;
class IPatrolService;
class IPickablesService;
class IPlayerLevelService;
class IQualityService;
class IRankRewardsUIService;
class IRankService;
class IRankUIService;
class IRemoteConfigService;
class IResourcesService;
class ISettingsUIService;
class IStatsService;
class ITimeService;
class ITimerService;
class ITumbraPassService;
class ITutorialService;
class ITutorialUIService;
class IUpgradesService;
class IUserNameSetterUIService;

void RegisterInOrder(ServiceRoster& services)
{
    // The position in the list is what counts. The run from IMenuUIService to
    // IRankRewardsUIService follows the calls in Screens::Register. Elsewhere the order differs
    // from the rooms' own: ItemsRoom adds IResourcesService first, yet here it comes after
    // IPlayerLevelService, IUpgradesService and IStatsService.
    services.RegisterInOrder<
        IInputService, IMenuUIService, ISettingsUIService, IContainersUIService, IInventoryUIService,
        IMapUIService, IInfoPanelUIService, IUserNameSetterUIService, IErrorPopUpUIService,
        IConfirmUIPanelService, IConsentPanelUIService, ILanguageUIService, IItemInfoService,
        ILoadingUIService, ITutorialUIService, IMultiplayerInRoomUIService, IMultiplayerSearchingUIService,
        IRankUIService, IRankRewardsUIService, ILocalizationService, IInGameManager, IPlayerLevelService,
        IUpgradesService, IMapsManagerService, ICameraService, IContainerCeremonyService, IStatsService,
        ICollectablesService, IItemsService, ICombatService, IResourcesService, IMissionsService,
        IFortuneWheelService, INotificationService, ITutorialService, IIdGeneratorService, ITimerService,
        ITimeService, ITumbraPassService, ICashShopService, IPickablesService, IDailyLoginRewardsService,
        IPatrolService, IContainerService, IRankService, IQualityService, IRemoteConfigService>();
}

} // namespace Tovak
