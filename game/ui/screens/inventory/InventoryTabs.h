#pragma once

namespace UI {

// What the grid of owned items shows.
enum class InventoryTabs
{
    None, // everything
    Weapons,
    Accsessories,
    Skills,
    Skins, // and what is only counted
    Starred
};

} // namespace UI
