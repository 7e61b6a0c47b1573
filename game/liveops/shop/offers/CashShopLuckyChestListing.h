/*
 * Holds the price and state of the lucky chest offer, and the save that carries them between
 * sessions.
 */
#pragma once

#include "game/core/wallet/PaymentType.h"
#include "game/liveops/shop/offers/ResettingOffer.h"

namespace Engine {
class Fields;
}

namespace Tovak {

struct CashShopLuckyChestListingSave
{
    float ItemCost = 0;
    Tovak::PaymentType PaymentType = Tovak::PaymentType::GEMS;
    bool IsAvailable = false;
    void Describe(Engine::Fields& fields);
};

// A box with anything in it, for gems.
class CashShopLuckyChestListing : public ResettingOffer
{
public:
    float ItemCost = 0;
    Tovak::PaymentType PaymentType = Tovak::PaymentType::GEMS;

    bool CanBuy() const;
    void Buy();
    // The values follow the order of the fields in CashShopLuckyChestListingSave, so a field added
    // there in between shifts them.
    CashShopLuckyChestListingSave GetSave() const { return {ItemCost, PaymentType, IsAvailable}; }
};

} // namespace Tovak
