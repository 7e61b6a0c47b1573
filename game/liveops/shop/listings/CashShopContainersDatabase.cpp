/*
 * Registers the database asset and binds its list of boxes, the source from which GetListingCopies
 * makes its copies.
 */
#include "game/liveops/shop/listings/CashShopContainersDatabase.h"

#include "engine/content/Fields.h"

namespace Tovak {

namespace {
const Engine::RegisterAsset<CashShopContainersDatabase> registration("CashShopContainersDatabase");
}

void CashShopContainersDatabase::Describe(Engine::Fields& f)
{
    f("ContainerList", ContainerList);
}

} // namespace Tovak
