#pragma once

#include "game/online/account/OnDeleteAccountEventArgs.h"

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

struct PlayerPrefsDeleteEventArgs
{
};

} // namespace Tovak
