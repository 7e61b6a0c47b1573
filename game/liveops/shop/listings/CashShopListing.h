#pragma once

#include "engine/content/Asset.h"
#include "engine/scene/Event.h"
#include "engine/text/Localization.h"
#include "game/core/wallet/PaymentType.h"
#include "game/liveops/missions/MissionRewardType.h"

#include <functional>

namespace Engine {
class Sprite;
}

namespace Tovak {

class Inventory;
struct CashShopItemInfo;

// One thing that the shop sells: what it gives, how many of it, and for which price.
class CashShopListing : public Engine::Asset
{
public:
    std::string GUID; // saves know the listing by it
    std::string ItemName;
    Engine::LocalizedText LocalizedListingName, LocalizedListingDescription;
    Missions::RewardType ItemType = Missions::RewardType::DOLLARS;
    Tovak::PaymentType PaymentType = Tovak::PaymentType::GEMS;
    float ItemCost = 0; // its fraction is never charged
    int ItemCount = 1;
    std::shared_ptr<Engine::Sprite> ItemIcon, ItemFrame, ItemDailyFrame;

    Engine::Event<> OnListingUpdated; // it sells something else now
    std::function<void()> OnBuyCallback;

    virtual void OnValidate(); // forms the GUID
    void Init(std::function<void()> callback) { OnBuyCallback = std::move(callback); }
    virtual bool Buy() { return false; } // pays and delivers, or does nothing at all
    void SetItemCost(int cost) { ItemCost = static_cast<float>(cost); }
    std::string GetItemCostString() const;
    virtual bool IsAvailable() const; // it can be bought now
    virtual bool CanBeDailyListing() const { return true; }
    virtual std::vector<CashShopItemInfo> GetContentInfo() const;
    virtual std::shared_ptr<Engine::Sprite> GetItemFrame() const { return ItemFrame; }
    virtual std::string GetLocalizedName() const { return LocalizedListingName.Get(); }
    virtual std::string GetLocalizedDescription() const { return LocalizedListingDescription.Get(); }

    void Describe(Engine::Fields& fields) override;
    void OnEnabled() override { OnValidate(); }

protected:
    static Inventory& HeroInventory();
    bool Pay() const;
    void OnBought() const;
};

// For a purchase of its own: nobody hears of the copy's sales yet.
template <class Listing> std::shared_ptr<Listing> FreshCopyOf(const Listing& listing)
{
    auto copy = Engine::CopyOf(listing);
    copy->Init({});
    return copy;
}

template <class Listing>
std::vector<std::shared_ptr<Listing>> FreshCopiesOf(const std::vector<std::shared_ptr<Listing>>& listings)
{
    std::vector<std::shared_ptr<Listing>> copies;
    for (const auto& listing : listings)
        copies.push_back(FreshCopyOf(*listing));
    return copies;
}

template <class Listing>
std::shared_ptr<Listing> FindListing(const std::vector<std::shared_ptr<Listing>>& listings,
                                     const std::string& guid) // or none
{
    const auto found = std::find_if(listings.begin(), listings.end(),
                                    [&guid](const auto& listing) { return listing->GUID == guid; });
    return found == listings.end() ? nullptr : *found;
}

} // namespace Tovak
