#pragma once

#include "engine/scene/Ref.h"
#include "game/core/ISubscriber.h"
#include "game/core/badges/INotifier.h"
#include "game/core/events/ApplicationEvents.h"
#include "game/items/bonuses/BonusContainer.h"
#include "game/items/owned/Item.h"

namespace Tovak {

class HeroData;
class Inventory;

// An unlocked hero. In the player's own inventory it raises a badge in the hub when it can rise a level.
class Hero : public Item,
             public INotifier,
             public ISubscriber<OnHubEnterEventArgs>,
             public ISubscriber<OnHubExitEventArgs>
{
public:
    Hero(int level, std::shared_ptr<Tovak::HeroData> itemData, Inventory& inventory);
    ~Hero() override;

    std::shared_ptr<Tovak::HeroData> HeroData;

    void LevelUp(bool applyCost) override; // for experience cards and dollars
    bool CanUpgrade() const override;
    void UpdateQuantity(int, bool) override {} // a hero has no copies
    BonusContainer GetBonus() const;

    NotificationType Type() const override { return NotificationType::HEROES; }
    bool HasNotification() const override { return hasNotification; }
    void ConsumeNotification() override;

    void Handler(const void* sender, const OnHubEnterEventArgs& e) override;
    void Handler(const void* sender, const OnHubExitEventArgs& e) override;

private:
    Item* ExpCard() const; // none while the player has none
    int OwnedCards() const;
    void UpdateNotification();
    void ListenToPrices(bool listen);

    Engine::Ref<Inventory> inventory;
    mutable std::shared_ptr<Item> expCard;
    bool hasNotification = false;
};

} // namespace Tovak
