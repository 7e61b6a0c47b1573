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

class ItemData;

// One thing that the player receives: an amount of an item, or one of the kinds that derive from it.
// Configuration assets hold rewards in place: {"type": "Reward", "itemData": "Pistol", "amount": 2}.
class Reward : public Engine::Asset
{
public:
    Reward() = default;
    Reward(std::shared_ptr<Tovak::ItemData> itemData, int amount)
        : itemData(std::move(itemData)), amount(amount)
    {
    }

    virtual RewardType GetRewardType() const;
    virtual void MultiplyAmount(int multiplier) { amount *= multiplier; }
    virtual void AddAmount(int add) { amount += add; }
    virtual int GetOrder() const; // its kind's place in the lists that players see
    virtual std::string GetAmountText() const { return std::to_string(amount); }
    virtual std::shared_ptr<Engine::Sprite> GetIcon() const;
    virtual bool GrantReward(); // false when there is no room for it
    virtual void ShowInfoUI();
    // A fresh object to show behind the reward, or none.
    virtual Engine::SceneObject* GetBackgroundObject() { return nullptr; }
    // While a widget shows it.
    virtual void Enable() {}
    virtual void Disable() {}
    virtual std::shared_ptr<Reward> GetCopy(); // a box gives itself
    virtual std::shared_ptr<Reward> GetDeepCopy() { return GetCopy(); }

    const std::shared_ptr<Tovak::ItemData>& ItemData() const { return itemData; }
    int Amount() const { return amount; }
    bool Validate() const; // whether an item reward of this item makes sense; logs it when not

    void Describe(Engine::Fields& fields) override;

    std::shared_ptr<Tovak::ItemData> itemData; // none for experience, upgrades and boxes
    int amount = 1;
    Engine::Event<> OnConsumed; // it has been taken
};

} // namespace Tovak
