/*
 * Holds a season's missions and makes the copies that are played, so that progress does not touch
 * the authored ones. Init replaces the earlier copies with new ones, lookups search the copies
 * alone, and Dispose ends their counting.
 */
#include "game/liveops/pass/TumbraPassSeasonData.h"

#include "engine/content/Fields.h"
#include "game/liveops/pass/TumbraPassMissionData.h"

namespace Tovak {

namespace {
const Engine::RegisterAsset<TumbraPassSeasonData> registration("TumbraPassSeasonData");
}

void TumbraPassSeasonData::Init()
{
    // Without this, a second Init would append another set of copies to the first.
    Dispose();
    for (const auto& mission : missions)
        missionCopies.push_back(Engine::CopyOf(*mission));
}

void TumbraPassSeasonData::Dispose()
{
    // Each copy must drop its stat subscription before it is released, since that subscription was
    // made with its this pointer.
    for (const auto& mission : missionCopies)
        mission->Dispose();
    missionCopies.clear();
}

std::shared_ptr<TumbraPassMissionData>
TumbraPassSeasonData::GetMissionDataFromGUID(const std::string& guid) const
{
    // Gives null for an unknown GUID, and for every GUID before Init or after Dispose.
    const auto found = std::find_if(missionCopies.begin(), missionCopies.end(),
                                    [&guid](const auto& mission) { return mission->GUID == guid; });
    return found == missionCopies.end() ? nullptr : *found;
}

void TumbraPassSeasonData::Describe(Engine::Fields& f)
{
    f("Name", Name)("startDate", startDate)("endDate", endDate)("missions", missions)("SeasonId", SeasonId);
    f("GoldenPassCost", GoldenPassCost);
    f.Check(startDate.IsValid(), "startDate", "a date");
    // Both dates must be valid before they are compared; equal dates do not pass.
    f.Check(endDate.IsValid() && startDate.IsValid() && EndDate() > StartDate(), "endDate", "a later date");
    f.Check(!missions.empty(), "missions", "at least one");
    f.Check(!SeasonId.empty(), "SeasonId", "a name for the saves");
}

} // namespace Tovak
