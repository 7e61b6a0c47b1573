/*
 * Declares a reward that has an amount and its own icon but no item, so the item-based defaults
 * are overridden.
 */
#pragma once

#include "game/items/rewards/Reward.h"

namespace Tovak {

// Experience for the player.
class RewardExperience : public Reward
{
public:
    explicit RewardExperience(int amount = 1) : Reward(nullptr, amount) {}

    // Returned as it is by GetIcon, so it may be null there.
    std::shared_ptr<Engine::Sprite> icon;

    RewardType GetRewardType() const override { return RewardType::XP; }
    // An amount of 50 reads "+50exp".
    std::string GetAmountText() const override { return "+" + std::to_string(amount) + "exp"; }
    std::shared_ptr<Engine::Sprite> GetIcon() const override { return icon; }
    bool GrantReward() override;
    void ShowInfoUI() override {}
    std::shared_ptr<Reward> GetCopy() override;
    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
