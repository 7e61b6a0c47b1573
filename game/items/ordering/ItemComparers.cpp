/*
 * Ranks inventory slots for sorting by turning types and qualities into positions in fixed lists
 * and subtracting them. Weapons follow their lists forwards, while equipables and skills follow
 * theirs backwards. Skins are compared by set name and then by part, and the slot version hands
 * over to the one that works on bare skin data.
 */
#include "game/items/ordering/ItemComparers.h"

#include "game/items/data/EquipableData.h"
#include "game/items/data/SkinData.h"
#include "game/items/data/WeaponData.h"
#include "game/items/inventory/InventorySlot.h"
#include "game/items/owned/Item.h"
#include "game/items/skills/SkillData.h"

#include <array>
#include <cctype>

namespace Tovak {

namespace {

constexpr std::array WeaponTypes{WeaponSubType::ROCKET, WeaponSubType::SHOTGUN, WeaponSubType::RIFLE,
                                 WeaponSubType::PISTOL, WeaponSubType::MELEE};
constexpr std::array WeaponQualities{WeaponQuality::EPIC, WeaponQuality::RARE, WeaponQuality::COMMON};
constexpr std::array EquipableTypes{EquipableType::COLLAR, EquipableType::TOY, EquipableType::TREAT,
                                    EquipableType::GROOMING};
constexpr std::array SkillTypes{SkillType::HOT_FRAG, SkillType::SWEEPER,   SkillType::LUCKY_CHARM,
                                SkillType::THRUSTER, SkillType::BERSERKER, SkillType::BARRIER,
                                SkillType::DOCTOR,   SkillType::FRENZY,    SkillType::TINY_FRIEND};

// What is not listed stands at -1, before all others.
template <class Order, class Value> int PositionIn(const Order& order, Value value)
{
    const auto found = std::find(order.begin(), order.end(), value);
    return found == order.end() ? -1 : static_cast<int>(found - order.begin());
}

template <class Data> const Data& DataOf(const InventorySlot& slot)
{
    // The reference cast throws std::bad_cast for data of another kind, and the slot must hold an
    // item, since Item is dereferenced unchecked.
    return dynamic_cast<const Data&>(*slot.Item->ItemData);
}

// As readers sort: capitals only decide between equal words.
int CompareNames(const std::string& a, const std::string& b)
{
    const auto lower = [](std::string text) {
        // The cast to unsigned char is needed because std::tolower is undefined for negative char
        // values.
        for (char& letter : text)
            letter = static_cast<char>(std::tolower(static_cast<unsigned char>(letter)));
        return text;
    };
    const int order = lower(a).compare(lower(b));
    // The operands are swapped so that small letters come first on a tie: "cat" stands before
    // "Cat".
    return order != 0 ? order : b.compare(a);
}

} // namespace

int WeaponsComparer::Compare(const InventorySlot& x, const InventorySlot& y) const
{
    const auto &a = DataOf<WeaponData>(x), &b = DataOf<WeaponData>(y);
    const int types = PositionIn(WeaponTypes, a.SubType) - PositionIn(WeaponTypes, b.SubType);
    return types != 0 ? types
                      : PositionIn(WeaponQualities, a.Quality) - PositionIn(WeaponQualities, b.Quality);
}

int AccComparer::Compare(const InventorySlot& x, const InventorySlot& y) const
{
    // Taking y minus x reverses the list: a treat (2) against a toy (1) gives 1 - 2 = -1, so the
    // treat comes first. An unlisted type, at -1, therefore ends up last here, not first.
    return PositionIn(EquipableTypes, DataOf<EquipableData>(y).EquipableType) -
           PositionIn(EquipableTypes, DataOf<EquipableData>(x).EquipableType);
}

int SkillsComparer::Compare(const InventorySlot& x, const InventorySlot& y) const
{
    return PositionIn(SkillTypes, DataOf<SkillData>(y).SkillType) -
           PositionIn(SkillTypes, DataOf<SkillData>(x).SkillType);
}

int SkinsComparer::Compare(const InventorySlot& x, const InventorySlot& y) const
{
    const auto skinOf = [](const InventorySlot& slot) {
        return slot.Item ? dynamic_cast<const SkinData*>(slot.Item->ItemData.get()) : nullptr;
    };
    const SkinData *a = skinOf(x), *b = skinOf(y);
    // An empty slot, or one with other data, ties with everything instead of failing.
    return a && b ? SkinsCompararer().Compare(*a, *b) : 0;
}

int SkinsCompararer::Compare(const SkinData& x, const SkinData& y) const
{
    const int sets = CompareNames(x.SkinSetName, y.SkinSetName);
    // Within a set the numeric order of the SkinPart enumerators decides, so reordering them
    // changes the sorting.
    return sets != 0 ? sets : static_cast<int>(x.SkinPart) - static_cast<int>(y.SkinPart);
}

} // namespace Tovak
