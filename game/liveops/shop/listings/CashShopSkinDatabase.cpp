/*
 * Registers the database asset and binds its list of skins, from which GetListingCopies makes
 * separate copies.
 */
#include "game/liveops/shop/listings/CashShopSkinDatabase.h"

#include "engine/content/Fields.h"

namespace Tovak {

namespace {
const Engine::RegisterAsset<CashShopSkinDatabase> registration("CashShopSkinDatabase");
}

void CashShopSkinDatabase::Describe(Engine::Fields& f)
{
    f("SkinListingsList", SkinListingsList);
}

} // namespace Tovak
