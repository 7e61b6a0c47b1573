#pragma once

#include "engine/content/Asset.h"
#include "engine/scene/Event.h"
#include "engine/text/Localization.h"
#include "game/core/stats/StatKey.h"
#include "game/liveops/pass/MissionReward.h"

#include <string>

namespace Tovak {

struct TumbraPassMissionSave;

// One link of the season's chain. It counts from the moment it is unlocked.
class TumbraPassMissionData : public Engine::Asset
{
public:
    std::string GUID;                           // in saves; the asset's name unless given
    std::string Description;                    // for authors
    Engine::LocalizedText LocalizedDescription; // with {0} for the requirement
    StatKey targetStatKey = StatKey::NONE;
    int MissionRequirement = 1;
    MissionReward FreeReward, GoldenReward;

    void Init();
    void UnlockMission();
    void AddProgress(uint32_t amount);
    void ClaimFreeReward();   // once, and only when it is completed
    void ClaimGoldenReward(); // the same, with the golden pass
    TumbraPassMissionSave GetSaveData() const;
    void LoadMissionData(bool isUnlocked, bool isCompleted, bool isFreeRewardClaimed,
                         bool isGoldenRewardClaimed, uint32_t currentProgress);
    void Dispose(); // its season is over: counts no more

    bool IsUnlocked() const { return isUnlocked; }
    bool IsCompleted() const { return isCompleted; }
    bool IsFreeRewardClaimed() const { return isFreeRewardClaimed; }
    bool IsGoldenRewardClaimed() const { return isGoldenRewardClaimed; }
    uint32_t CurrentProgress() const { return currentProgress; }

    Engine::Event<> OnMissionProgressUpdated;
    Engine::Event<> OnMissionUnlocked;
    Engine::Event<> OnCompleted;
    Engine::Event<> OnMissionFreeClaimed;
    Engine::Event<> OnMissionGoldenClaimed;

    void OnEnabled() override;
    void Describe(Engine::Fields& fields) override;

private:
    void OnStat(StatKey key, uint32_t amount);
    void Listen(bool listen);

    bool isUnlocked = false;
    bool isCompleted = false;
    bool isFreeRewardClaimed = false;
    bool isGoldenRewardClaimed = false;
    bool isListening = false;
    uint32_t currentProgress = 0;
};

} // namespace Tovak
