#pragma once

#include "game/ui/screens/shop/CashShopListingPanelUI.h"

namespace Tovak {

class CashShopContainerListing;

// A box that opens at once.
class CashShopContainerPanelUI : public CashShopListingPanelUI
{
public:
    void Init(std::shared_ptr<CashShopContainerListing> listing, CashShopInfoPopupUI& popup);

private:
    void Show() override;
};

} // namespace Tovak
