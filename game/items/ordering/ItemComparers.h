#pragma once

namespace Tovak {

class InventorySlot;
class SkinData;

// The order of each tab of the inventory: negative when x comes before y, 0 when either may. All but
// the skins' take only slots that hold an item of their kind.

// Rockets first, then by quality from epic down.
struct WeaponsComparer
{
    int Compare(const InventorySlot& x, const InventorySlot& y) const;
};

// Grooming, treats, toys, collars.
struct AccComparer
{
    int Compare(const InventorySlot& x, const InventorySlot& y) const;
};

struct SkillsComparer
{
    int Compare(const InventorySlot& x, const InventorySlot& y) const;
};

// Sets together, in the order of their names, each costume before its hat.
struct SkinsComparer
{
    int Compare(const InventorySlot& x, const InventorySlot& y) const;
};

// The same for what nobody owns yet.
struct SkinsCompararer
{
    int Compare(const SkinData& x, const SkinData& y) const;
};

} // namespace Tovak
