/*
 * Counts a player's stat changes toward the target of a drawn variant and pays out after it is
 * reached. Init picks the variant and subscribes to the stat; reports then pass through
 * OnStatKeyUpdated to AddProgress, which ends the subscription on completion. ClaimReward pays
 * afterwards, and GetSaveData returns what a later Init needs to go on.
 */
#include "game/liveops/missions/MissionData.h"

#include "engine/content/Fields.h"
#include "engine/scene/World.h"
#include "engine/ui/Sprite.h"
#include "game/core/ServiceProvider.h"
#include "game/core/stats/IStatsService.h"
#include "game/core/wallet/IResourcesService.h"
#include "game/liveops/missions/MissionSave.h"

namespace Tovak {

namespace {
const Engine::RegisterAsset<MissionData> registration("MissionData");
}

void MissionData::Init(MissionPeriodicalType period, const MissionSave* save)
{
    // The saved period wins over the argument, because the saved index counts within that period's
    // variants.
    currentPeriod = save ? static_cast<MissionPeriodicalType>(save->period) : period;
    const std::vector<MissionVariant>& variants = variantsConfig->VariantsFor(currentPeriod);
    if (variants.empty())
        throw std::runtime_error("the mission " + GUID + " has no variant for its period");
    currentVariantIndex = save ? save->currentVariantIndex
                               : Engine::World::Get().GetRandom().Int(0, static_cast<int>(variants.size()));
    // at() throws when a saved index lies outside the list, for instance if the content now has
    // fewer variants.
    currentVariant = variants.at(static_cast<size_t>(currentVariantIndex));
    if (save) {
        progress = save->currentProgress;
        isCompleted = save->IsCompleted;
        rewardWasClaimed = save->rewardWasClamied;
    }
    // A mission restored as completed needs no more reports; it stays unsubscribed, and an
    // unclaimed reward can still be claimed.
    if (isCompleted)
        return;
    isCounting = true;
    // OnStatKeyUpdated is virtual, so an override in a derived class receives the reports through
    // this same subscription.
    Service<IStatsService>().SubscribeToStatChangedWithChangedValue(targetStatKey, this,
                                                                    &MissionData::OnStatKeyUpdated);
}

void MissionData::AddProgress(uint32_t added)
{
    if (!isCounting) // it stopped while this report was being told
        return;
    // The sum is not capped: with a target of 10, 8 plus 5 gives 13, and listeners are told 13 of
    // 10.
    progress += added;
    if (progress >= MaxProgress()) {
        isCompleted = true;
        StopCounting();
    }
    // Comes last, so that listeners already see the mission as completed.
    OnProgress(*this, progress, MaxProgress());
}

void MissionData::StopCounting()
{
    // Dispose after completion finds the flag down and does not unsubscribe a second time.
    if (std::exchange(isCounting, false))
        Service<IStatsService>().UnsubscribeToStatChanged(targetStatKey, this,
                                                          &MissionData::OnStatKeyUpdated);
}

void MissionData::Dispose()
{
    StopCounting();
}

void MissionData::ClaimReward()
{
    // The test for completion comes first, so an early claim returns without marking the reward as
    // claimed.
    if (!isCompleted || std::exchange(rewardWasClaimed, true))
        return;
    auto& wallet = Service<IResourcesService>();
    if (RewardType == Missions::RewardType::DOLLARS)
        wallet.AddDollars(currentVariant.Reward);
    else
        wallet.AddGems(currentVariant.Reward);
    OnClaimed();
}

std::string MissionData::GetDescription() const
{
    return LocalizedDescription.Get({currentVariant.Count});
}

MissionSave MissionData::GetSaveData() const
{
    return {GUID,     isCompleted,     currentVariantIndex, static_cast<int>(currentPeriod),
            progress, rewardWasClaimed};
}

void MissionData::OnEnabled()
{
    if (GUID.empty())
        GUID = Name();
}

void MissionData::Describe(Engine::Fields& f)
{
    f("GUID", GUID)("LocalizedMissionName", LocalizedMissionName);
    f("LocalizedDescription", LocalizedDescription)("RewardType", RewardType)("MissionIcon", MissionIcon);
    f("MissionFrame", MissionFrame)("ProgressBarFillImage", ProgressBarFillImage);
    f("showProgressNotifications", showProgressNotifications)("targetStatKey", targetStatKey);
    f("variantsConfig", variantsConfig);
    f.Check(targetStatKey != StatKey::NONE, "targetStatKey", "a counter");
    f.Check(variantsConfig != nullptr, "variantsConfig", "the name of its variants");
}

void MissionSave::Describe(Engine::Fields& f)
{
    f("GUID", GUID)("IsCompleted", IsCompleted)("currentVariantIndex", currentVariantIndex);
    f("period", period)("currentProgress", currentProgress)("rewardWasClamied", rewardWasClamied);
}

} // namespace Tovak
