#pragma once

#include "engine/content/Asset.h"
#include "engine/content/Fields.h"
#include "engine/scene/Event.h"
#include "engine/text/Localization.h"
#include "game/core/badges/Notifier.h"
#include "game/core/time/DateTime.h"
#include "game/core/time/ResetTime.h"
#include "game/liveops/missions/MissionMode.h"
#include "game/liveops/missions/MissionPeriodicalType.h"

#include <vector>

namespace Engine {
class Sprite;
}

namespace Tovak {

class ContainerRewardWrapper;
class MissionData;
class Reward;
class RewardContainer;
struct MissionAllSave;

// A set of missions that are drawn together and expire together, with a reward for completing them all.
// The missions service plays a copy of each.
class MissionAllData : public Engine::Asset, public Notifier
{
public:
    MissionAllData() : Notifier(NotificationType::DAILY_MISSION) {}

    std::vector<std::shared_ptr<MissionData>> AllMissions; // to draw from
    std::vector<Engine::Inline<Reward>> AllRewards;        // besides the box
    MissionAllMode MissionsMode = MissionAllMode::SINGLEPLAYER_DAILY;
    MissionPeriodicalType PeriodType = MissionPeriodicalType::DAILY;
    std::shared_ptr<Engine::Sprite> RewardsFrameSprite;
    Engine::LocalizedText RewardsDescriptionLocalizedString;
    std::shared_ptr<ContainerRewardWrapper> containerRewardWrapper;
    int notificationId = 0; // of the phone's reminder; 0 for none
    Engine::LocalizedText titleNotification, messageNotification;

    const std::vector<std::shared_ptr<MissionData>>& CurrentMissions() const { return currentMissions; }
    const DateTime& ExpirationDate() const { return expirationDate; }
    int MissionsCount() const { return missionsCount; }
    int CurrentProgress() const; // completed missions
    bool IsCompleted() const;
    bool IsClaimed() const { return isClaimed; }
    bool IsInited() const { return isInited; }
    // Copies of the fixed rewards, and then the box itself.
    std::vector<std::shared_ptr<Reward>> GetCurrentReward() const;
    void ClaimRewards(); // once, and only when all missions are completed

    // Goes on where the save stopped if that still fits; otherwise draws new missions.
    void Init(const ResetTime& resetTime, int missionsCount, const MissionAllSave* save);
    void UpdateTimer(); // draws anew when the time is over
    MissionAllSave GetSaveData() const;

    Engine::Event<int, int> OnProgress; // completed missions, and all
    Engine::Event<> OnNewMissionsInit;
    Engine::Event<> OnClaimed;
    Engine::Event<TimeSpan> OnTimeUpdated; // what remains
    Engine::Event<> OnIsDirty;

    void Describe(Engine::Fields& fields) override;

private:
    bool TryRestore(const MissionAllSave& save);
    void InitNewMissions();
    std::vector<std::shared_ptr<MissionData>> DrawMissions() const;
    void Play(std::vector<std::shared_ptr<MissionData>> missions);
    void OnMissionProgress(MissionData& mission, uint32_t progress, uint32_t target);
    void OnMissionClaimed() { OnIsDirty(); }
    void OnLocalNotificationsPermissionChanged(bool isOn);

    std::vector<std::shared_ptr<MissionData>> currentMissions;
    std::shared_ptr<RewardContainer> currentRewardContainer;
    ResetTime globalResetTime;
    DateTime expirationDate;
    int missionsCount = 0;
    bool isClaimed = false;
    bool isInited = false;
};

} // namespace Tovak
