#pragma once

#include "game/ui/screens/shop/CashShopListingPanelUI.h"

namespace Tovak {

// A costume or a hat; grey once the player owns it.
class CashShopSkinPanelUI : public CashShopListingPanelUI
{
public:
    void Refresh() override;
};

} // namespace Tovak
