#pragma once

#include "game/liveops/shop/listings/CashShopContainerListing.h"

namespace Tovak {

// All boxes that are always on sale.
class CashShopContainersDatabase : public Engine::Asset
{
public:
    std::vector<std::shared_ptr<CashShopContainerListing>> ContainerList;

    std::vector<std::shared_ptr<CashShopContainerListing>> GetListingCopies() const
    {
        return FreshCopiesOf(ContainerList);
    }
    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
