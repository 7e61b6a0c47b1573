#pragma once

#include "game/items/rewards/Reward.h"

namespace Tovak {

class Container;

// A loot box of the player's own, made for this reward.
class RewardContainer : public Reward, public std::enable_shared_from_this<RewardContainer>
{
public:
    // What opens on grant never needs a slot, and gives `amount` boxes. Otherwise it is always one.
    RewardContainer(std::shared_ptr<Tovak::Container> container, bool openContainerOnGrant, int amount);

    const std::shared_ptr<Tovak::Container>& Container() const { return container; }
    bool OpenContainerOnGrant() const { return openContainerOnGrant; }

    RewardType GetRewardType() const override { return RewardType::CONTAINER; }
    std::shared_ptr<Engine::Sprite> GetIcon() const override;
    bool GrantReward() override;
    void ShowInfoUI() override;
    Engine::SceneObject* GetBackgroundObject() override; // a glow when there is no slot for it
    void Enable() override;
    void Disable() override;
    std::shared_ptr<Reward> GetCopy() override;
    std::shared_ptr<Reward> GetDeepCopy() override; // with a new box of the same kind

private:
    void OnContainerOpenned() { OnConsumed(); }

    std::shared_ptr<Tovak::Container> container;
    bool openContainerOnGrant;
};

} // namespace Tovak
