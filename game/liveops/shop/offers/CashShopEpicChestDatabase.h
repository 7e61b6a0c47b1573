#pragma once

#include "engine/content/Asset.h"
#include "game/core/time/ResetTime.h"

#include <functional>
#include <vector>

namespace Tovak {

class CashShopContainerListing;
class CashShopEpicChestListing;
struct CashShopEpicChestListingSave;

// The boxes that take turns as the epic chest.
class CashShopEpicChestDatabase : public Engine::Asset
{
public:
    std::vector<std::shared_ptr<CashShopContainerListing>> ContainerList;
    Tovak::ResetTime ResetTime;

    std::shared_ptr<CashShopEpicChestListing> GetEpicChestItem(std::function<void()> callback) const;
    // None when its box is no longer on the list.
    std::shared_ptr<CashShopEpicChestListing> GetDataFromSave(const CashShopEpicChestListingSave& save,
                                                              std::function<void()> callback) const;
    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
