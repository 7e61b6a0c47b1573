#pragma once

#include "game/ui/screens/shop/CashShopListingPanelUI.h"

namespace Tovak {

class CashShopSkinListing;

// A costume or a hat; grey once the player owns it.
class CashShopSkinPanelUI : public CashShopListingPanelUI
{
public:
    void Init(std::shared_ptr<CashShopSkinListing> listing, CashShopInfoPopupUI& popup);
    void Refresh() override;
};

} // namespace Tovak
