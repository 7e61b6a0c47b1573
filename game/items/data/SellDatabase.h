#pragma once

#include "engine/content/Asset.h"
#include "game/core/wallet/PaymentType.h"
#include "game/items/WeaponQuality.h"

#include <vector>

namespace Tovak {

class ItemData;

// What the player gets for each copy that he sells.
class SellDatabase : public Engine::Asset
{
public:
    struct WeaponSellData
    {
        WeaponQuality Quality = WeaponQuality::COMMON;
        int Rate = 0;
        void Describe(Engine::Fields& fields);
    };

    std::vector<WeaponSellData> weaponSellDatas;
    int accessorySellRate = 0;
    int skillSellRate = 0;
    PaymentType paymentType = PaymentType::DOLLARS;

    int GetRate(const ItemData& itemData) const; // 0 for what can't be sold
    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
