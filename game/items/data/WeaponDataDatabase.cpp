/*
 * Answers questions about weapons, ammunition and reload sounds, mostly from tables that OnEnabled
 * builds out of the authored lists. The lookups by guid and by sub-type find nothing before
 * OnEnabled has run, while the search by quality reads the list itself. Missing ammunition stops
 * OnEnabled with an exception if a weapon has limited uses; a missing reload sound is only logged
 * when it is asked for.
 */
#include "game/items/data/WeaponDataDatabase.h"

#include "engine/audio/Sound.h"
#include "engine/content/EnumNames.h"
#include "engine/content/Fields.h"
#include "engine/log/Log.h"
#include "game/items/data/WeaponData.h"

namespace Tovak {

namespace {

const Engine::RegisterAsset<WeaponDataDatabase> registration("WeaponDataDatabase");

} // namespace

std::shared_ptr<WeaponData> WeaponDataDatabase::GetWeaponDataFromGUID(uint16_t guid) const
{
    return FindIn(weaponsDB, guid);
}

std::vector<std::shared_ptr<WeaponData>>
WeaponDataDatabase::GetAllWeaponsOfQuality(WeaponQuality quality) const
{
    std::vector<std::shared_ptr<WeaponData>> found;
    // ANY takes the whole list. The result is a new vector in the list's order that shares the
    // weapons themselves.
    for (const auto& weapon : weapons)
        if (quality == WeaponQuality::ANY || weapon->Quality == quality)
            found.push_back(weapon);
    return found;
}

BulletsData WeaponDataDatabase::GetBulletData(WeaponSubType subType) const
{
    const auto found = bulletsDatabase.find(subType);
    // The empty record has SubType UNARMED whatever was asked for, so test its counts and not its
    // sub-type.
    return found == bulletsDatabase.end() ? BulletsData() : found->second;
}

std::shared_ptr<Engine::Sound> WeaponDataDatabase::GetReloadSound(WeaponSubType subType) const
{
    if (const auto found = reloadSoundsDB.find(subType); found != reloadSoundsDB.end())
        return found->second;
    Engine::Log::Info("Reload Sound of type " + std::string(Engine::NameOf(subType)) + " is missing");
    return nullptr;
}

void WeaponDataDatabase::OnEnabled()
{
    weaponsDB = IndexByGuid<WeaponData>(weapons);
    // Cleared first, so that enabling again doesn't meet its own old entries.
    bulletsDatabase.clear();
    for (const BulletsData& bullets : bulletsData)
        AddNew(bulletsDatabase, bullets.SubType, bullets, "bullets");
    // Has to follow the loop above, which fills the table searched here. Weapons with infiniteUses
    // need no entry.
    for (const auto& weapon : weapons)
        if (!weapon->infiniteUses && !bulletsDatabase.contains(weapon->SubType))
            throw std::runtime_error(weapon->Name() + " needs bullets for " +
                                     std::string(Engine::NameOf(weapon->SubType)));
    reloadSoundsDB.clear();
    for (const ReloadSoundPair& pair : reloadSounds)
        AddNew(reloadSoundsDB, pair.SubType, pair.Clip, "a reload sound");
}

void WeaponDataDatabase::Describe(Engine::Fields& f)
{
    f("weapons", weapons)("bulletsData", bulletsData)("reloadSounds", reloadSounds);
}

void BulletsData::Describe(Engine::Fields& f)
{
    f("SubType", SubType)("MagSize", MagSize)("MaxMagCount", MaxMagCount);
    f.Check(MagSize > 0, "MagSize", "at least 1");
}

void WeaponDataDatabase::ReloadSoundPair::Describe(Engine::Fields& f)
{
    f("SubType", SubType)("Clip", Clip);
}

} // namespace Tovak
