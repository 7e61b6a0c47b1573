/*
 * Keeps calendar time as a last known date plus the real time passed since, so a reading needs no
 * request. UpdateTime fetches a new date, from the machine or from the selected server, when the
 * component is created, after each interval and on return from the background. A server's answer
 * comes later through OnTimeUpdatedRemote, and only a valid one moves the base.
 */
#include "game/core/time/TimeService.h"

#include "engine/content/Fields.h"
#include "engine/scene/WhileAlive.h"
#include "engine/scene/World.h"
#include "game/core/IEventAggregator.h"
#include "game/core/ServiceProvider.h"
#include "game/core/time/IRemoteTimeFetcher.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<TimeService> registration("TimeService");
}

void TimeService::OnCreated()
{
    UpdateTime();
    StartRoutine(UpdateFromTimeToTime());
}

void TimeService::OnStart()
{
    Service<IEventAggregator>().Subscribe<OnApplicationPauseEventArgs>(this);
}

Engine::Routine TimeService::UpdateFromTimeToTime()
{
    for (;;) {
        // The timer counts unscaled seconds, so slowed or halted game time does not delay an
        // update.
        if (updateTimeTimer >= updateTimeInterval) {
            updateTimeTimer = 0;
            UpdateTime();
        } else
            updateTimeTimer += GetWorld().GetTime().UnscaledDelta();
        co_await Engine::NextFrame();
    }
}

void TimeService::Handler(const void*, const OnApplicationPauseEventArgs& e)
{
    if (e.IsPause)
        return;
    // Makes the next regular update come a full interval after this one.
    updateTimeTimer = 0;
    UpdateTime();
}

DateTime TimeService::GetCurrentTime() const
{
    // A date of 12:00:00 taken at real second 100 reads 12:00:10 at second 110. skipped is kept
    // apart from the base, so an update does not undo it.
    return lastUpdateTime + skipped + FromSeconds(GetWorld().GetTime().Real() - timeUpdatedTime);
}

void TimeService::UpdateTime()
{
    if (!useRemote) {
        OnTimeUpdated(DateTime::Now());
        return;
    }
    remoteTimeFetchers.at(selectedRemoteFetchIndex)
        ->GetDateTime(WhileAlive(*this, &TimeService::OnTimeUpdatedRemote));
}

void TimeService::OnTimeUpdatedRemote(bool isValid, DateTime dateTime)
{
    // The index wraps around: with three servers, 2 is followed by 0.
    if (isValid)
        OnTimeUpdated(dateTime);
    else // the clock runs on; the next server has its turn at the next update
        selectedRemoteFetchIndex = (selectedRemoteFetchIndex + 1) % remoteTimeFetchers.size();
}

void TimeService::OnTimeUpdated(DateTime dateTime)
{
    lastUpdateTime = dateTime;
    // Belongs to lastUpdateTime; setting one without the other would make the clock jump.
    timeUpdatedTime = GetWorld().GetTime().Real();
    isInited = true;
}

void TimeService::Describe(Engine::Fields& f)
{
    f("updateTimeInterval", updateTimeInterval)("useRemote", useRemote);
    f("remoteTimeFetchers", remoteTimeFetchers);
    f.Check(!useRemote || !remoteTimeFetchers.empty(), "remoteTimeFetchers",
            "at least one time server, or useRemote off");
}

} // namespace Tovak
