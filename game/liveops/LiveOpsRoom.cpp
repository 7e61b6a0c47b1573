#include "game/liveops/LiveOpsRoom.h"

#include "game/core/ServiceRoster.h"
#include "game/liveops/StatsService.h"

namespace Tovak {

void LiveOpsRoom::Describe(Engine::Fields&) {}

void LiveOpsRoom::Register(ServiceRoster& services) const
{
    services.Add<IStatsService>([] { return std::make_shared<StatsService>(); });
}

} // namespace Tovak
