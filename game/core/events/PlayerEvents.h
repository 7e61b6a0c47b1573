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

// The player asked to delete his account, and that request has ended, well or not.
struct OnDeleteAccountEventArgs
{
};

struct PlayerPrefsDeleteEventArgs
{
};

} // namespace Tovak
