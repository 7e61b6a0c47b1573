/*
 * Runs one set of missions for a period: draws them, follows their progress, gives the reward once
 * when all are done and replaces them when the period is over. Init has to come first, as it sets
 * the reset time and the number of missions, and then takes up a save or draws anew. Both ways go
 * through Play, which swaps the missions and listens to the new ones. After that UpdateTimer has
 * to be called regularly, since nothing else here notices that the time is over. OnIsDirty tells
 * the owner that there is something to save.
 */
#include "game/liveops/missions/MissionAllData.h"

#include "engine/log/Log.h"
#include "engine/scene/World.h"
#include "engine/ui/Sprite.h"
#include "game/core/ServiceProvider.h"
#include "game/core/time/DateTimeUtils.h"
#include "game/core/time/Now.h"
#include "game/items/containers/Container.h"
#include "game/items/containers/IContainerService.h"
#include "game/items/rewards/ContainerRewardWrapper.h"
#include "game/items/rewards/RewardContainer.h"
#include "game/liveops/missions/MissionAllSave.h"
#include "game/liveops/missions/MissionData.h"
#include "game/online/notifications/IPhoneNotifcationsService.h"
#include "game/online/notifications/PhoneNotificationData.h"

namespace Tovak {

namespace {

const Engine::RegisterAsset<MissionAllData> registration("MissionAllData");

// A month counts as 30 days, so 720 hours. This only spaces the repeated reminders; the expiry
// comes from the reset time.
std::chrono::hours GetMissionDaysDuration(MissionPeriodicalType period)
{
    const int days = period == MissionPeriodicalType::WEEKLY    ? 7
                     : period == MissionPeriodicalType::MONTHLY ? 30
                                                                : 1;
    return std::chrono::hours(24 * days);
}

} // namespace

void MissionAllData::Init(const ResetTime& resetTime, int count, const MissionAllSave* save)
{
    globalResetTime = resetTime;
    missionsCount = count;
    isInited = true;
    bool restored = false;
    // A throw may leave the set half restored. InitNewMissions then sets the expiry, the claim,
    // the missions and the box again.
    try {
        restored = save && TryRestore(*save);
    } catch (...) { // a change of the content, most likely
        Engine::Log::Failure("restoring missions", std::current_exception());
    }
    if (!restored)
        InitNewMissions();
}

// Returns false before it has changed anything in the set: the missions are gathered in a local
// list, and a single one that is no longer in the pool is enough to refuse the save.
bool MissionAllData::TryRestore(const MissionAllSave& save)
{
    // The number has to match exactly, so 3 saved missions are refused once 4 are wanted. An
    // expiry equal to the present time already counts as over, as it does in UpdateTimer.
    if (save.missionSaves.size() != static_cast<size_t>(missionsCount) || !save.expirationDate.IsValid() ||
        DateTime(save.expirationDate) <= Now())
        return false;
    std::vector<std::shared_ptr<MissionData>> missions;
    for (const MissionSave& saved : save.missionSaves) {
        const auto original =
            std::find_if(AllMissions.begin(), AllMissions.end(),
                         [&saved](const auto& mission) { return mission->GUID == saved.GUID; });
        if (original == AllMissions.end())
            return false;
        // A copy is played, so that progress is not written into the shared pool.
        missions.push_back(Engine::CopyOf(**original));
        missions.back()->Init(PeriodType, &saved);
    }
    // Only the type and quality of the box are saved. A box is made from them, and not taken from
    // containerRewardWrapper again, so that the player keeps the one that was promised.
    currentRewardContainer =
        std::make_shared<RewardContainer>(Service<IContainerService>().CreateContainer(
                                              static_cast<ContainerType>(save.containerType),
                                              static_cast<WeaponQuality>(save.containerQuality), false),
                                          true, 1);
    isClaimed = save.isClaimed;
    expirationDate = save.expirationDate;
    Play(std::move(missions));
    if (save.notification)
        Notify();
    auto& phone = Service<IPhoneNotifcationsService>();
    phone.OnLocalPermissionChanged().Add(this, &MissionAllData::OnLocalNotificationsPermissionChanged);
    // Called by hand, so that the reminder is scheduled now and not only when the permission
    // changes.
    OnLocalNotificationsPermissionChanged(true);
    return true;
}

// Replaces the old set whether or not it was finished; a reward not claimed by then is not given.
// Listeners are told once both the missions and the box are new.
void MissionAllData::InitNewMissions()
{
    expirationDate = DateTimeUtils::GetExpirationTime(globalResetTime, Now());
    isClaimed = false;
    Play(DrawMissions());
    currentRewardContainer = containerRewardWrapper->GetRewardContainer();
    OnNewMissionsInit();
    // A badge still showing belonged to the old missions.
    ConsumeNotification();
    OnIsDirty();
}

// Each of the pool at most once; fewer than wanted when it has no more.
std::vector<std::shared_ptr<MissionData>> MissionAllData::DrawMissions() const
{
    // A list of its own, so that erasing from it leaves AllMissions whole.
    std::vector<std::shared_ptr<MissionData>> pool = AllMissions;
    std::vector<std::shared_ptr<MissionData>> drawn;
    while (!pool.empty() && drawn.size() < static_cast<size_t>(missionsCount)) {
        // Counts on Int leaving out its upper bound: with three missions left, the index has to be
        // 0, 1 or 2.
        const auto chosen =
            pool.begin() + Engine::World::Get().GetRandom().Int(0, static_cast<int>(pool.size()));
        drawn.push_back(Engine::CopyOf(**chosen));
        drawn.back()->Init(PeriodType, nullptr);
        pool.erase(chosen);
    }
    return drawn;
}

// Expects missions that went through their Init already. The handlers are added only here, so
// nothing a mission raises during Init counts as progress of the set.
void MissionAllData::Play(std::vector<std::shared_ptr<MissionData>> missions)
{
    for (const auto& mission : currentMissions)
        mission->Dispose();
    currentMissions = std::move(missions);
    for (const auto& mission : currentMissions) {
        mission->OnProgress.Add(this, &MissionAllData::OnMissionProgress);
        mission->OnClaimed.Add(this, &MissionAllData::OnMissionClaimed);
    }
}

void MissionAllData::UpdateTimer()
{
    // Sooner than it was said to, should the clock have been put back.
    expirationDate = std::min(expirationDate, DateTimeUtils::GetExpirationTime(globalResetTime, Now()));
    // Once the time has passed, the expiry worked out afresh lies in the next period, and the
    // minimum keeps the old one, so that the end is still noticed here.
    if (Now() >= expirationDate)
        InitNewMissions();
    // After a renewal this is already the time left for the new missions.
    OnTimeUpdated(expirationDate - Now());
}

// The numbers that come in are those of one mission, while listeners of the set hear how many
// missions are completed, such as 2 of 3.
void MissionAllData::OnMissionProgress(MissionData&, uint32_t progress, uint32_t target)
{
    OnProgress(CurrentProgress(), missionsCount);
    if (progress >= target)
        Notify();
    OnIsDirty();
}

int MissionAllData::CurrentProgress() const
{
    return static_cast<int>(std::count_if(currentMissions.begin(), currentMissions.end(),
                                          [](const auto& mission) { return mission->IsCompleted(); }));
}

// Measured against the missions really drawn and not against missionsCount, so a set that found
// only 2 of 3 can still be finished. A set with no missions counts as completed.
bool MissionAllData::IsCompleted() const
{
    return CurrentProgress() == static_cast<int>(currentMissions.size());
}

// The fixed rewards are copies, while the box, which comes last, is the set's own object.
std::vector<std::shared_ptr<Reward>> MissionAllData::GetCurrentReward() const
{
    std::vector<std::shared_ptr<Reward>> rewards;
    for (const auto& reward : AllRewards)
        rewards.push_back(reward->GetCopy());
    if (currentRewardContainer)
        rewards.push_back(currentRewardContainer);
    return rewards;
}

void MissionAllData::ClaimRewards()
{
    // The flag is set only if the missions are completed, as the second half is not reached
    // otherwise. It is set before anything is given, so a second claim, even one made from a
    // reward or a listener, stops here.
    if (!IsCompleted() || std::exchange(isClaimed, true))
        return;
    OnIsDirty(); // the box saves when it opens
    for (const auto& reward : GetCurrentReward())
        reward->GrantReward();
    OnClaimed();
    // Marked again for what changed after the box was saved.
    OnIsDirty();
}

// The phone itself drops what the player forbids.
void MissionAllData::OnLocalNotificationsPermissionChanged(bool isOn)
{
    // An id of 0 means that this set has no reminder.
    if (!isOn || notificationId == 0)
        return;
    PhoneNotificationData reminder;
    reminder.id = notificationId;
    reminder.title = titleNotification.Get();
    reminder.message = messageNotification.Get();
    // Due at the moment the period ends, counted in seconds since 1970 in UTC.
    reminder.timeUTF = std::chrono::sys_seconds(std::chrono::seconds(expirationDate.UnixSeconds()));
    reminder.repeatSpan = GetMissionDaysDuration(PeriodType);
    Service<IPhoneNotifcationsService>().ScheduleNotification(reminder);
}

MissionAllSave MissionAllData::GetSaveData() const
{
    MissionAllSave save;
    save.mode = static_cast<int>(MissionsMode);
    save.isClaimed = isClaimed;
    save.expirationDate = expirationDate;
    for (const auto& mission : currentMissions)
        save.missionSaves.push_back(mission->GetSaveData());
    // Without a box, the save keeps its default type and quality.
    if (currentRewardContainer) {
        save.containerQuality = static_cast<int>(currentRewardContainer->Container()->Quality);
        save.containerType = static_cast<int>(currentRewardContainer->Container()->ContainerType);
    }
    save.notification = HasNotification();
    return save;
}

void MissionAllData::Describe(Engine::Fields& f)
{
    f("AllMissions", AllMissions)("AllRewards", AllRewards)("MissionsMode", MissionsMode);
    f("PeriodType", PeriodType)("RewardsFrameSprite", RewardsFrameSprite);
    f("RewardsDescriptionLocalizedString", RewardsDescriptionLocalizedString);
    f("containerRewardWrapper", containerRewardWrapper)("notificationId", notificationId);
    f("titleNotification", titleNotification)("messageNotification", messageNotification);
    // InitNewMissions takes the box from the wrapper without asking whether there is one, so the
    // content has to name it.
    f.Check(containerRewardWrapper != nullptr, "containerRewardWrapper", "the name of the box's chances");
}

void MissionAllSave::Describe(Engine::Fields& f)
{
    f("mode", mode)("isClaimed", isClaimed)("expirationDate", expirationDate);
    f("missionSaves", missionSaves)("containerQuality", containerQuality)("containerType", containerType);
    f("notification", notification);
}

} // namespace Tovak
