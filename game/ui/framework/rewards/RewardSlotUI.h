#pragma once

#include "engine/scene/Component.h"

#include <memory>

namespace Engine {
class Button;
class Image;
class Label;
class Sprite;
} // namespace Engine

namespace Tovak {

class AvailabilityManager;
class Reward;

// Shows one reward. To show: Setup, then Activate(true), so that the slot hears when the reward is
// consumed elsewhere.
class RewardSlotUI : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;

    void Setup(std::shared_ptr<Tovak::Reward> reward, bool available = true,
               bool forceNonInteractable = false);
    void Activate(bool value); // hiding forgets the reward
    void UpdateAmount(int amount);
    std::shared_ptr<Engine::Sprite> GetIcon() const;
    // Coins or gems fly to their counter; nothing for other rewards.
    void PlayGrantRewardParticles();

    const std::shared_ptr<Tovak::Reward>& Reward() const { return reward; }
    void SetReward(std::shared_ptr<Tovak::Reward> reward) { this->reward = std::move(reward); }

private:
    void Unfollow();
    void OnRewardConsumed();
    void ClearBackground();

    std::shared_ptr<Tovak::Reward> reward;
    std::shared_ptr<Tovak::Reward> followed; // the one whose end it hears of
    Engine::Ref<Engine::SceneObject> rewardSlotParent;
    Engine::Ref<Engine::Image> rewardImage;
    bool noXinAmount = false; // "25" instead of "x25"
    // These may be missing.
    Engine::Ref<Engine::Label> rewardAmountText;
    Engine::Ref<Engine::Button> infoButton;
    Engine::Ref<AvailabilityManager> availabilityManager;
    Engine::Ref<Engine::SceneObject> backgroundObjectParent;
};

} // namespace Tovak
