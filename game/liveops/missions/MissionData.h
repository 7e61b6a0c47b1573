#pragma once

#include "engine/content/Asset.h"
#include "engine/scene/Event.h"
#include "engine/text/Localization.h"
#include "game/core/stats/StatKey.h"
#include "game/liveops/missions/MissionRewardType.h"
#include "game/liveops/missions/MissionVariantsConfing.h"

namespace Engine {
class Sprite;
}

namespace Tovak {

struct MissionSave;

// A short goal: a counter that must rise by so much. Content holds the missions; a set plays copies of
// them, which count from the moment they are drawn.
class MissionData : public Engine::Asset
{
public:
    std::string GUID; // in saves; the asset's name unless given
    Engine::LocalizedText LocalizedMissionName;
    Engine::LocalizedText LocalizedDescription;                      // with {0} for the target
    Missions::RewardType RewardType = Missions::RewardType::DOLLARS; // anything else pays gems
    std::shared_ptr<Engine::Sprite> MissionIcon, MissionFrame, ProgressBarFillImage;
    bool showProgressNotifications = false; // also before it is completed
    StatKey targetStatKey = StatKey::NONE;
    std::shared_ptr<MissionVariantsConfing> variantsConfig;

    // Draws one of the period's variants, or goes on where the save stopped.
    virtual void Init(MissionPeriodicalType period, const MissionSave* save);
    virtual void OnStatKeyUpdated(StatKey, uint32_t count) { AddProgress(count); }
    virtual void AddProgress(uint32_t progress);
    virtual void Dispose(); // it was replaced: counts no more
    virtual std::string GetDescription() const;

    void ClaimReward(); // once, and only when it is completed
    MissionSave GetSaveData() const;

    bool IsCompleted() const { return isCompleted; }
    bool RewardWasClaimed() const { return rewardWasClaimed; }
    const MissionVariant& CurrentVariant() const { return currentVariant; }
    uint32_t Progress() const { return progress; } // may exceed the target
    uint32_t MaxProgress() const { return static_cast<uint32_t>(currentVariant.Count); }

    Engine::Event<MissionData&, uint32_t, uint32_t> OnProgress; // the progress and the target
    Engine::Event<> OnClaimed;

    void OnEnabled() override;
    void Describe(Engine::Fields& fields) override;

protected:
    int CurrentVariantIndex() const { return currentVariantIndex; }
    void ResetProgress() { progress = 0; }

private:
    void StopCounting();

    MissionVariant currentVariant;
    MissionPeriodicalType currentPeriod = MissionPeriodicalType::DAILY;
    int currentVariantIndex = 0;
    uint32_t progress = 0;
    bool isCompleted = false;
    bool rewardWasClaimed = false;
    bool isCounting = false;
};

} // namespace Tovak
