/*
 * Describes the special offer and its save. The offer points to the item itself, while the save
 * keeps just its guid, which the database turns back into an item on loading.
 */
#pragma once

#include "game/core/wallet/PaymentType.h"
#include "game/liveops/shop/offers/ResettingOffer.h"

#include <cstdint>
#include <memory>

namespace Engine {
class Fields;
class Sprite;
} // namespace Engine

namespace Tovak {

class ItemData;

struct CashShopSpecialListingSave
{
    uint16_t ItemDataGUID = 0;
    int ItemCount = 0, ItemCost = 0;
    Tovak::PaymentType PaymentType = Tovak::PaymentType::GEMS;
    bool IsAvailable = false;
    void Describe(Engine::Fields& fields);
};

// The special offer: several copies of an item, always for gems.
class CashShopSpecialListing : public ResettingOffer
{
public:
    // The type is qualified because the member has the same name.
    std::shared_ptr<Tovak::ItemData> ItemData;
    // ItemCost is the price of all ItemCount copies together.
    int ItemCount = 0, ItemCost = 0;
    Tovak::PaymentType PaymentType = Tovak::PaymentType::GEMS;
    std::shared_ptr<Engine::Sprite> backgroundSprite;

    bool CanBuy() const;
    void Buy();
    CashShopSpecialListingSave GetSave() const;
};

} // namespace Tovak
