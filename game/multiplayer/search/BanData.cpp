/*
 * Works out how long a ban still lasts by the time service's clock.
 */
#include "game/multiplayer/search/BanData.h"

#include "game/core/ServiceProvider.h"
#include "game/core/time/ITimeService.h"

namespace Tovak {

TimeSpan BanData::GetRemainingTime() const
{
    return GetExpirationDate() - Service<ITimeService>().GetCurrentTime();
}

} // namespace Tovak
