/*
 * Adds match conditions to the basic stat-counting mission. Stat reports are filtered by game
 * mode, and for placements by place as well, before they reach AddProgress. The per-match kind
 * also listens for the start of a match, which puts its progress back to zero until it is
 * completed.
 */
#include "game/liveops/missions/OnlineMissions.h"

#include "engine/content/Fields.h"
#include "game/core/IEventAggregator.h"
#include "game/core/ServiceProvider.h"
#include "game/multiplayer/rules/GameModeConfig.h"
#include "game/multiplayer/session/MultiplayerManager.h"

namespace Tovak {

namespace {

const Engine::RegisterAsset<MissionDataOnline> online("MissionDataOnline");
const Engine::RegisterAsset<MissionDataPlacement> placement("MissionDataPlacement");
const Engine::RegisterAsset<MissionDataResettingPerMatchOnline>
    perMatch("MissionDataResettingPerMatchOnline");
const Engine::RegisterAsset<MissionDataResettingPerDayOnline> perDay("MissionDataResettingPerDayOnline");

} // namespace

bool MissionDataOnline::IsItsMode() const
{
    if (targetGameMode == GameModeType::NONE)
        return true;
    // Outside a match there may be no manager or no mode config; a mission that names a mode then
    // counts nothing.
    const auto* matches = MultiplayerManager::Instance();
    const auto mode = matches ? matches->CurrentGameModeConfig : nullptr;
    return mode && mode->GameModeType == targetGameMode;
}

void MissionDataOnline::OnStatKeyUpdated(StatKey, uint32_t count)
{
    if (IsItsMode())
        AddProgress(count);
}

void MissionDataOnline::Describe(Engine::Fields& f)
{
    MissionData::Describe(f);
    f("targetGameMode", targetGameMode);
}

void MissionDataPlacement::OnStatKeyUpdated(StatKey, uint32_t count)
{
    // The reported value is a place, not an amount. With a limit of 2, places 0, 1 and 2 count,
    // and each adds one match whatever its value.
    if (IsItsMode() && count <= static_cast<uint32_t>(Position()))
        AddProgress(1);
}

std::string MissionDataPlacement::GetDescription() const
{
    // The text shows the place limit of the drawn variant, where the base class shows Count.
    return LocalizedDescription.Get({Position()});
}

void MissionDataPlacement::Describe(Engine::Fields& f)
{
    MissionDataOnline::Describe(f);
    f("minPosition", minPosition);
}

void MissionDataResettingPerMatchOnline::Init(MissionPeriodicalType period, const MissionSave* save)
{
    // The base must restore the save first, or IsCompleted would not yet tell whether match starts
    // still matter.
    MissionDataOnline::Init(period, save);
    if (!IsCompleted())
        Service<IEventAggregator>().Subscribe<OnMultiplayerStartEventArgs>(this);
}

void MissionDataResettingPerMatchOnline::Handler(const void*, const OnMultiplayerStartEventArgs&)
{
    // Progress of 3 out of 5 falls back to 0 here, while a completed mission keeps its count.
    if (!IsCompleted())
        ResetProgress();
}

void MissionDataResettingPerMatchOnline::AddProgress(uint32_t progress)
{
    MissionDataOnline::AddProgress(progress);
    // Completion happens inside the base call, so this is the first place to drop the match
    // subscription.
    if (IsCompleted())
        Service<IEventAggregator>().Unsubscribe<OnMultiplayerStartEventArgs>(this);
}

void MissionDataResettingPerMatchOnline::Dispose()
{
    MissionDataOnline::Dispose();
    Service<IEventAggregator>().Unsubscribe<OnMultiplayerStartEventArgs>(this);
}

} // namespace Tovak
