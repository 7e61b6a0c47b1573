#pragma once

#include "engine/scene/Component.h"
#include "game/core/ISubscriber.h"
#include "game/core/events/ApplicationEvents.h"
#include "game/core/time/ITimeService.h"

#include <memory>
#include <vector>

namespace Tovak {

class IRemoteTimeFetcher;

// Takes the time from a server now and then, and in between counts real time.
class TimeService : public Engine::Component,
                    public ITimeService,
                    public ISubscriber<OnApplicationPauseEventArgs>
{
public:
    float updateTimeInterval = 30; // seconds
    bool useRemote = true;         // false: the machine's clock
    std::vector<std::shared_ptr<IRemoteTimeFetcher>> remoteTimeFetchers;

    void OnCreated() override;
    void OnStart() override;
    void Describe(Engine::Fields& fields) override;

    bool IsInited() const override { return isInited; }
    DateTime GetCurrentTime() const override;
    void Skip(TimeSpan span) { skipped += span; } // for trying out what comes later
    // Back from the background: asks at once.
    void Handler(const void* sender, const OnApplicationPauseEventArgs& e) override;

    void UpdateTime();

private:
    Engine::Routine UpdateFromTimeToTime();
    void OnTimeUpdatedRemote(bool isValid, DateTime dateTime);
    void OnTimeUpdated(DateTime dateTime);

    DateTime lastUpdateTime;
    TimeSpan skipped{0};
    double timeUpdatedTime = 0; // real time of that moment
    float updateTimeTimer = 0;
    size_t selectedRemoteFetchIndex = 0;
    bool isInited = false;
};

} // namespace Tovak
