#pragma once

#include "engine/text/Localization.h"
#include "game/items/rewards/Reward.h"

namespace Tovak {

class UpgradeData;

// Free levels of a permanent upgrade.
class RewardUpgrade : public Reward
{
public:
    std::shared_ptr<UpgradeData> upgradeData;
    Engine::LocalizedText xpLocalizedString; // the unit behind the amount

    RewardType GetRewardType() const override { return RewardType::UPGRADE; }
    std::string GetAmountText() const override;
    std::shared_ptr<Engine::Sprite> GetIcon() const override;
    bool GrantReward() override;
    void ShowInfoUI() override {}
    std::shared_ptr<Reward> GetCopy() override;
    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
