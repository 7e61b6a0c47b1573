/*
 * Shows a listing together with the count it gives, and plays particles when the purchase is
 * confirmed. Drawing the rest and the buying itself are left to the listing panel.
 */
#include "game/ui/screens/shop/CashShopDollarPanelUI.h"

#include "engine/content/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Label.h"
#include "game/core/ServiceProvider.h"
#include "game/liveops/shop/listings/CashShopListing.h"
#include "game/ui/framework/rewards/IParticlesUIService.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<CashShopDollarPanelUI> registration("CashShopDollarPanelUI");
}

void CashShopDollarPanelUI::Describe(Engine::Fields& f)
{
    CashShopListingPanelUI::Describe(f);
    f("countText", countText);
}

void CashShopDollarPanelUI::Show()
{
    CashShopListingPanelUI::Show();
    countText->SetText(std::to_string(listing->ItemCount));
}

std::function<void()> CashShopDollarPanelUI::Purchase() const
{
    // The base's function is fetched now, not at the call, so it stays tied to the present
    // listing.
    return
        [panel = Engine::Ref<Engine::SceneObject>(&Object()), purchase = CashShopListingPanelUI::Purchase()] {
            // If the panel is gone by then, only the particles are skipped.
            if (panel)
                Service<IParticlesUIService>().TryPlayParticles(PaymentType::DOLLARS, *panel, *panel);
            purchase();
        };
}

} // namespace Tovak
