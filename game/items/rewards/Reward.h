#pragma once

#include "engine/content/Asset.h"
#include "engine/scene/Event.h"
#include "game/items/rewards/RewardType.h"

#include <memory>
#include <string>

namespace Engine {
class SceneObject;
class Sprite;
} // namespace Engine

namespace Tovak {

// One thing that the player receives, written in place in the lists of configuration assets.
class Reward : public Engine::Asset
{
public:
    virtual RewardType GetRewardType() const = 0;
    virtual void MultiplyAmount(int multiplier) { amount *= multiplier; }
    virtual void AddAmount(int add) { amount += add; }
    virtual int GetOrder() const = 0; // its kind's place in the lists that players see
    virtual std::string GetAmountText() const { return std::to_string(amount); }
    virtual std::shared_ptr<Engine::Sprite> GetIcon() const = 0;
    virtual bool GrantReward() = 0; // false when there is no room for it
    virtual void ShowInfoUI() = 0;
    // A fresh object to show behind the reward, or none.
    virtual Engine::SceneObject* GetBackgroundObject() { return nullptr; }
    // While a widget shows it.
    virtual void Enable() {}
    virtual void Disable() {}
    virtual std::shared_ptr<Reward> GetCopy() = 0; // a box gives itself
    virtual std::shared_ptr<Reward> GetDeepCopy() { return GetCopy(); }

    int Amount() const { return amount; }

    int amount = 1;
    Engine::Event<> OnConsumed; // it has been taken
};

} // namespace Tovak
