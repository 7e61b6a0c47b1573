#pragma once

#include "game/ui/screens/shop/CashShopListingPanelUI.h"

namespace Tovak {

// A box that opens at once.
class CashShopContainerPanelUI : public CashShopListingPanelUI
{
private:
    void Show() override;
};

} // namespace Tovak
