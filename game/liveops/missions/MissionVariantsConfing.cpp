/*
 * Looks up the variants of a period and describes the nested content: periods within the asset,
 * variants within each period.
 */
#include "game/liveops/missions/MissionVariantsConfing.h"

#include "engine/content/Fields.h"

namespace Tovak {

namespace {
const Engine::RegisterAsset<MissionVariantsConfing> registration("MissionVariantsConfing");
}

const std::vector<MissionVariant>& MissionVariantsConfing::VariantsFor(MissionPeriodicalType period) const
{
    // Static, so that the reference returned for an unlisted period stays valid after the call.
    static const std::vector<MissionVariant> none;
    const auto found =
        std::find_if(MissionPeriodDatas.begin(), MissionPeriodDatas.end(),
                     [period](const MissionPeriodData& data) { return data.Period == period; });
    // If a period is listed twice, the first entry wins.
    return found == MissionPeriodDatas.end() ? none : found->Variants;
}

void MissionVariantsConfing::Describe(Engine::Fields& f)
{
    f("MissionPeriodDatas", MissionPeriodDatas);
}

void MissionPeriodData::Describe(Engine::Fields& f)
{
    f("Period", Period)("Variants", Variants);
    f.Check(!Variants.empty(), "Variants", "at least one");
}

void MissionVariant::Describe(Engine::Fields& f)
{
    f("Count", Count)("Reward", Reward);
    // Missions compare progress with Count as an unsigned number; a negative one would become a
    // huge target.
    f.Check(Count > 0, "Count", "at least 1");
    f.Check(Reward >= 0, "Reward", "0 or more");
}

} // namespace Tovak
