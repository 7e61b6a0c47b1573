/*
 * Sells hero levels for experience cards and dollars, and keeps the upgrade badge in line with
 * what the player can afford. For a hero in the player's inventory, changes in dollars or cards
 * lead to UpdateNotification, which asks CanUpgrade and registers or withdraws the badge. Entering
 * the hub starts this listening and leaving it stops it.
 */
#include "game/items/owned/Hero.h"

#include "game/core/IEventAggregator.h"
#include "game/core/ServiceProvider.h"
#include "game/core/badges/INotificationService.h"
#include "game/core/wallet/IResourcesService.h"
#include "game/items/IItemsService.h"
#include "game/items/data/HeroData.h"
#include "game/items/data/ItemProgressionConfig.h"
#include "game/items/inventory/PlayerInventory.h"

namespace Tovak {

namespace {

ItemProgressionConfig& HeroesConfig()
{
    return Service<IItemsService>().HeroProgressionConfig();
}

// The avatars of a match have heroes too, but no hub to raise a badge in.
bool IsPlayersOwn(const Inventory& inventory)
{
    // Compares the exact dynamic type, so a class derived from PlayerInventory would not count.
    return typeid(inventory) == typeid(PlayerInventory);
}

} // namespace

Hero::Hero(int level, std::shared_ptr<Tovak::HeroData> itemData, Inventory& ownInventory)
    : Item(level, itemData), HeroData(std::move(itemData)), inventory(ownInventory)
{
    if (!IsPlayersOwn(ownInventory))
        return;
    auto& events = Service<IEventAggregator>();
    events.Subscribe<OnHubEnterEventArgs>(this);
    events.Subscribe<OnHubExitEventArgs>(this);
    ListenToPrices(true);
}

Hero::~Hero()
{
    // FindService allows for the notification service being gone already when the hero is
    // destroyed.
    if (auto* notifications = ServiceProvider::FindService<INotificationService>();
        notifications && hasNotification)
        notifications->UnregisterNotification(*this);
}

void Hero::LevelUp(bool applyCost)
{
    const ItemProgressionConfig& config = HeroesConfig();
    if (Level >= config.MaxLevel - 1)
        return;
    if (applyCost) {
        // Prices are indexed by the level being reached: going from 3 to 4 reads entry 4. With a
        // MaxLevel of 10 the check above stops at level 9, so the index stays below MaxLevel.
        const auto next = static_cast<size_t>(Level + 1);
        if (!CanUpgrade())
            return UpdateNotification();
        Service<IResourcesService>().TryPayWithDollars(config.DollarCostPerLevel[next]);
        // CanUpgrade has just looked the card up, so a null here means the player has none and the
        // price was no cards. Passing false keeps the card's entry even at zero copies.
        if (expCard)
            expCard->UpdateQuantity(-config.CardsCostPerLevel[next], false);
    }
    ++Level;
    Item::LevelUp(applyCost);
    // Needed after the level has risen, because the next level has a different price.
    UpdateNotification();
}

bool Hero::CanUpgrade() const
{
    const ItemProgressionConfig& config = HeroesConfig();
    if (Level >= config.MaxLevel - 1)
        return false;
    const auto next = static_cast<size_t>(Level + 1);
    return OwnedCards() >= config.CardsCostPerLevel[next] &&
           Service<IResourcesService>().HasEnoughDollars(config.DollarCostPerLevel[next]);
}

BonusContainer Hero::GetBonus() const
{
    return HeroData->GetBonus(Level);
}

void Hero::ConsumeNotification()
{
    hasNotification = false;
    Service<INotificationService>().UnregisterNotification(*this);
}

void Hero::Handler(const void*, const OnHubEnterEventArgs&)
{
    ListenToPrices(true);
    UpdateNotification();
}

void Hero::Handler(const void*, const OnHubExitEventArgs&)
{
    ListenToPrices(false);
}

// Looked up until the player has some, then kept.
Item* Hero::ExpCard() const
{
    // The found card is cached, and mutable lets this const lookup do so; a failed search is
    // repeated on the next call.
    if (!expCard && inventory && HeroData->ExpCardItemData)
        expCard = inventory->GetItem(HeroData->ExpCardItemData.get());
    return expCard.get();
}

int Hero::OwnedCards() const
{
    const Item* card = ExpCard();
    return card ? card->Quantity() : 0;
}

void Hero::UpdateNotification()
{
    if (!CanUpgrade()) {
        ConsumeNotification();
        return;
    }
    hasNotification = true;
    Service<INotificationService>().RegisterNotification(*this);
}

void Hero::ListenToPrices(bool listen)
{
    auto& dollars = Service<IResourcesService>().OnDollarsChanged();
    Item* card = ExpCard();
    // Removing first means that repeated calls, such as the constructor's and then a hub entry,
    // leave one handler instead of two. A card found since the last call is hooked up here as
    // well.
    dollars.Remove(this, &Hero::UpdateNotification);
    if (card)
        card->OnQuantityChanged.Remove(this, &Hero::UpdateNotification);
    if (!listen)
        return;
    dollars.Add(this, &Hero::UpdateNotification);
    if (card)
        card->OnQuantityChanged.Add(this, &Hero::UpdateNotification);
}

} // namespace Tovak
