/*
 * Registers the database asset and binds its packs under a key spelled exactly like the member.
 */
#include "game/liveops/shop/listings/CashShopDollarsDatabase.h"

#include "engine/content/Fields.h"

namespace Tovak {

namespace {
const Engine::RegisterAsset<CashShopDollarsDatabase> registration("CashShopDollarsDatabase");
}

void CashShopDollarsDatabase::Describe(Engine::Fields& f)
{
    f("GollarsListingsList", GollarsListingsList);
}

} // namespace Tovak
