/*
 * Reads the live operations' settings and enters their services in the roster. Only the season
 * pass needs something from those settings, so the seasons travel from Describe through the member
 * into its factory in Register.
 */
#include "game/liveops/LiveOpsRoom.h"

#include "engine/content/Fields.h"
#include "game/core/ServiceRoster.h"
#include "game/liveops/ICashShopService.h"
#include "game/liveops/ICollectablesService.h"
#include "game/liveops/IDailyLoginRewardsService.h"
#include "game/liveops/IFortuneWheelService.h"
#include "game/liveops/IMissionsService.h"
#include "game/liveops/IPatrolService.h"
#include "game/liveops/StatsService.h"
#include "game/liveops/pass/TumbraPassSeasonData.h"
#include "game/liveops/pass/TumbraPassService.h"

namespace Tovak {

void LiveOpsRoom::Describe(Engine::Fields& f)
{
    f("seasons", seasons);
}

void LiveOpsRoom::Register(ServiceRoster& services) const
{
    services.Add<IStatsService>([] { return std::make_shared<StatsService>(); });
    // The factory holds its own copy of the list, so it doesn't depend on this room still existing
    // when it runs. The season objects themselves stay shared.
    services.Add<ITumbraPassService>(
        [seasons = seasons] { return std::make_shared<TumbraPassService>(seasons); });
    services.AddComponent<ICollectablesService>();
    services.AddComponent<IMissionsService>();
    services.AddComponent<IFortuneWheelService>();
    services.AddComponent<IDailyLoginRewardsService>();
    services.AddComponent<IPatrolService>();
    services.AddComponent<ICashShopService>();
}

} // namespace Tovak
