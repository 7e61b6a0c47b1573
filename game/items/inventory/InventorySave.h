/*
 * Plain records for a saved inventory: one struct per kind of item, gathered as vectors in
 * InventorySave. They own their values and point to no live item; items are named by guid. Every
 * number starts at 0 and every flag at false, so a fresh record is fully defined before Describe
 * is called on it.
 */
#pragma once

#include <cstdint>
#include <vector>

namespace Engine {
// Declaring the class is enough, since Describe takes it by reference.
class Fields;
}

namespace Tovak {

// The stored form of a player's inventory. Stored data holds these very keys, uneven as they are.
struct WeaponSave
{
    uint16_t guid = 0;
    int Quantity = 0;
    int Level = 0;
    int SlotNumber = 0; // among all entries
    bool IsEquiped = false;
    bool Starred = false;
    int EquipedSlotNumber = 0;
    bool notification = false;
    void Describe(Engine::Fields& fields);
};

// Unlike weapons and skills it has no EquipedSlotNumber: the place of a worn equipable follows
// from its type.
struct EquipableSave
{
    uint16_t Guid = 0;
    int Quantity = 0;
    int Level = 0;
    int SlotNumber = 0;
    bool IsEquiped = false;
    bool Starred = false;
    bool notification = false;
    void Describe(Engine::Fields& fields);
};

struct SkillSave
{
    uint16_t Guid = 0;
    int Quantity = 0;
    int Level = 0;
    int SlotNumber = 0;
    bool IsEquiped = false;
    bool Starred = false;
    int EquipedSlotNumber = 0;
    bool notification = false;
    void Describe(Engine::Fields& fields);
};

struct SkinSave
{
    uint16_t Guid = 0;
    uint16_t SkinBonusGUID = 0;
    int SlotNumber = 0;
    bool IsEquiped = false;
    bool Starred = false;
    bool notification = false;
    void Describe(Engine::Fields& fields);
};

struct HeroSave
{
    uint16_t guid = 0;
    // One byte, so 0 to 255, while weapons keep their level in an int.
    uint8_t level = 0;
    bool isEquipped = false;
    void Describe(Engine::Fields& fields);
};

struct CurrencySave
{
    uint16_t guid = 0;
    // Goes up to 65535, a narrower range than the int Quantity of weapons.
    uint16_t quantity = 0;
    uint8_t level = 0;
    bool notification = false;
    void Describe(Engine::Fields& fields);
};

struct InventorySave
{
    std::vector<WeaponSave> weaponSaves;
    std::vector<EquipableSave> equipableSaves;
    std::vector<SkinSave> skinSaves;
    std::vector<SkillSave> skillSaves;
    std::vector<HeroSave> heroSaves;
    std::vector<CurrencySave> currencySaves;
    std::vector<uint16_t> ownedWeaponsSave; // every weapon ever received
    void Describe(Engine::Fields& fields);
};

} // namespace Tovak
