#pragma once

#include <cstdint>
#include <vector>

namespace Tovak {

class Inventory;

// An item and its level, as they travel. Guid 0 is none.
struct NetworkEquipmentDataContainer
{
    uint16_t Guid = 0, Level = 0;
};

struct NetworkSkinDataContainer
{
    uint16_t Guid = 0;
    uint16_t Level = 0;
    uint16_t BonusGuid = 0; // 0: the default one
};

// What a player brings into a match.
struct Loadout
{
    static constexpr size_t Weapons = 3, Equipables = 4, Skins = 2, Skills = 2;

    std::vector<NetworkEquipmentDataContainer> weapons{}, equipables{}, skills{};
    std::vector<NetworkSkinDataContainer> skins{};
    NetworkEquipmentDataContainer hero{};

    static Loadout Of(const Inventory& inventory);
    // What of it players can own: known items of the right kind, at levels that there are, each once.
    Loadout Checked() const;
};

} // namespace Tovak
