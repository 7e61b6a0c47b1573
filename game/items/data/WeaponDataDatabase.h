/*
 * Holds the authored lists of weapons, ammunition and reload sounds, with private tables for
 * finding an entry by guid or sub-type. The lists are the source and OnEnabled derives the tables
 * from them, so a change to a list shows in the lookups by key only after it runs again.
 */
#pragma once

#include "engine/content/Asset.h"
#include "game/items/WeaponQuality.h"
#include "game/items/WeaponSubType.h"
#include "game/items/data/GuidIndex.h"

#include <map>
#include <vector>

namespace Engine {
class Sound;
}

namespace Tovak {

class WeaponData;

// The ammunition of a weapon sub-type.
struct BulletsData
{
    WeaponSubType SubType = WeaponSubType::UNARMED;
    int MagSize = 0;
    int MaxMagCount = 0;

    // Magazines of 30 and at most 4 of them give 120; a default record gives 0.
    int MaxBulletsCount() const { return MagSize * MaxMagCount; }
    void Describe(Engine::Fields& fields);
};

// All weapons, and what is common to a sub-type.
class WeaponDataDatabase : public Engine::Asset
{
public:
    struct ReloadSoundPair
    {
        WeaponSubType SubType = WeaponSubType::UNARMED;
        std::shared_ptr<Engine::Sound> Clip;
        void Describe(Engine::Fields& fields);
    };

    std::vector<std::shared_ptr<WeaponData>> weapons;
    std::vector<BulletsData> bulletsData;
    std::vector<ReloadSoundPair> reloadSounds;

    std::shared_ptr<WeaponData> GetWeaponDataFromGUID(uint16_t guid) const; // or none
    // A reference to the database's own list: copy it to keep it longer than the database.
    const std::vector<std::shared_ptr<WeaponData>>& GetAllWeapons() const { return weapons; }
    std::vector<std::shared_ptr<WeaponData>> GetAllWeaponsOfQuality(WeaponQuality quality) const;
    BulletsData GetBulletData(WeaponSubType subType) const; // zeros for one without ammunition
    // Refers to the live table, which OnEnabled clears and fills anew.
    const std::map<WeaponSubType, BulletsData>& GetBulletsDB() const { return bulletsDatabase; }
    std::shared_ptr<Engine::Sound> GetReloadSound(WeaponSubType subType) const; // or none

    void Describe(Engine::Fields& fields) override;
    void OnEnabled() override;

private:
    GuidIndex<WeaponData> weaponsDB;
    std::map<WeaponSubType, BulletsData> bulletsDatabase;
    std::map<WeaponSubType, std::shared_ptr<Engine::Sound>> reloadSoundsDB;
};

} // namespace Tovak
