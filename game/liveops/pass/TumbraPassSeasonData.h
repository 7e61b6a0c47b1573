#pragma once

#include "engine/content/Asset.h"
#include "engine/text/Localization.h"
#include "game/core/time/DateTimeSimple.h"

#include <vector>

namespace Tovak {

class TumbraPassMissionData;

// A season: its dates and its chain of missions. The pass plays copies.
class TumbraPassSeasonData : public Engine::Asset
{
public:
    Engine::LocalizedText Name;
    DateTimeSimple startDate, endDate; // both belong to it
    std::vector<std::shared_ptr<TumbraPassMissionData>> missions;
    std::string SeasonId;                                              // in saves
    int GoldenPassCost = 0;                                            // gems
    std::vector<std::shared_ptr<TumbraPassMissionData>> missionCopies; // those that are played

    DateTime StartDate() const { return startDate; }
    DateTime EndDate() const { return endDate; }
    const std::vector<std::shared_ptr<TumbraPassMissionData>>& GetAllMissions() const
    {
        return missionCopies;
    }
    std::shared_ptr<TumbraPassMissionData> GetMissionDataFromGUID(const std::string& guid) const; // or none
    void Init();
    void Dispose();

    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
