#pragma once

#include "engine/scene/Event.h"
#include "game/core/IService.h"
#include "game/core/time/DateTime.h"

#include <memory>

namespace Tovak {

class TumbraPassSeasonData;

// The season pass: a chain of missions with a free and a golden reward each.
class ITumbraPassService : public IService
{
public:
    virtual bool IsInProgress() const = 0;
    virtual bool HasUnlockedGoldenPass() const = 0;
    virtual bool CanBuyGoldenPass() const = 0;
    virtual bool GoldenPassIsAvailable() const = 0; // to buy, whatever the wallet holds
    virtual Engine::Event<>& OnTumbraPassGoldenActivated() = 0;
    virtual Engine::Event<std::shared_ptr<TumbraPassSeasonData>>& OnNewSeasonStarted() = 0; // or none
    virtual Engine::Event<TimeSpan>& OnSeasonTimeUpdated() = 0;
    virtual Engine::Event<>& OnMissionCompletedEvent() = 0;
    virtual int GetCurrentGoldPassCost() const = 0;                          // gems
    virtual std::shared_ptr<TumbraPassSeasonData> CurrentSeason() const = 0; // or none
    virtual bool BuyCurrentSeasonGoldenPass() = 0; // false, and nothing paid, when it can't be bought
    virtual int CurrentMissionIndex() const = 0;
    virtual void ActivateGoldenPass() = 0;
    virtual void FinishCurrentMission() = 0; // for developers
    virtual DateTime StartDate() const = 0;
    virtual DateTime EndDate() const = 0;
    virtual TimeSpan RemainingTime() const = 0;
};

} // namespace Tovak
