#pragma once

#include <cstdint>
#include <string>

// Event records of the player's account and belongings.
namespace Tovak {

struct OnInventoryItemAddedEventArgs
{
    uint16_t itemGUID;
};

struct OnCashShopSkinBoughtEventArgs
{
    std::string SkinListingGUID;
};

struct OnDeleteAccountEventArgs
{
};

struct PlayerPrefsDeleteEventArgs
{
};

} // namespace Tovak
