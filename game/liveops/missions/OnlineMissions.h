#pragma once

#include "game/core/ISubscriber.h"
#include "game/core/events/MultiplayerEvents.h"
#include "game/liveops/missions/MissionData.h"
#include "game/multiplayer/rules/GameModeType.h"

namespace Tovak {

// Counts in matches, of one mode if it names one.
class MissionDataOnline : public MissionData
{
public:
    GameModeType targetGameMode = GameModeType::NONE;

    void OnStatKeyUpdated(StatKey key, uint32_t count) override;
    void Describe(Engine::Fields& fields) override;

protected:
    bool IsItsMode() const;
};

// Counts the matches that end on a good place.
class MissionDataPlacement : public MissionDataOnline
{
public:
    std::vector<int> minPosition; // the last place that counts, for each variant; 0 is the first place

    void OnStatKeyUpdated(StatKey key, uint32_t count) override;
    std::string GetDescription() const override;
    void Describe(Engine::Fields& fields) override;

private:
    int Position() const { return minPosition.at(static_cast<size_t>(CurrentVariantIndex())); }
};

// Must be done within one match.
class MissionDataResettingPerMatchOnline : public MissionDataOnline,
                                           public ISubscriber<OnMultiplayerStartEventArgs>
{
public:
    void Init(MissionPeriodicalType period, const MissionSave* save) override;
    void AddProgress(uint32_t progress) override;
    void Dispose() override;
    void Handler(const void* sender, const OnMultiplayerStartEventArgs& e) override;
};

class MissionDataResettingPerDayOnline : public MissionDataOnline
{
};

} // namespace Tovak
