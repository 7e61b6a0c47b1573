/*
 * Declares a listing panel that adds a count text and puts an effect in front of the base's
 * purchase.
 */
#pragma once

#include "game/ui/screens/shop/CashShopListingPanelUI.h"

namespace Tovak {

// Dollars for gems.
class CashShopDollarPanelUI : public CashShopListingPanelUI
{
public:
    void Describe(Engine::Fields& fields) override;

private:
    void Show() override;
    std::function<void()> Purchase() const override;

    Engine::Ref<Engine::Label> countText;
};

} // namespace Tovak
