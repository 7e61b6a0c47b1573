/*
 * Lets a skill summon a unit through the spawn manager of its user. Init registers this data with
 * the level and team, ActivateSkill spawns by SpawnSkillGUID, and Dispose removes the entry under
 * the same key. An owner without a spawn manager still plays the sound, but nothing is summoned.
 */
#include "game/items/skills/SpawnSkillData.h"

#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/text/LocalizedNumber.h"
#include "game/combat/IAttackable.h"
#include "game/combat/ISkillSpawnManager.h"
#include "game/items/data/WeaponData.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/skills/Skill.h"
#include "game/items/skills/SkillDamage.h"
#include "game/items/skills/SkillOwner.h"

namespace Tovak {

namespace {

const Engine::RegisterAsset<SpawnSkillData> registration("SpawnSkillData");

} // namespace

void SpawnSkillData::Describe(Engine::Fields& f)
{
    SkillData::Describe(f);
    f("SpawnSkillGUID", SpawnSkillGUID)("Duration", Duration)("Template", Template);
    f("NetworkTemplate", NetworkTemplate)("SpawnDistanceFromSummoner", SpawnDistanceFromSummoner);
    f("SpawnYOffset", SpawnYOffset)("WeaponData", WeaponData);
    f("minDamageRange", minDamageRange)("maxDamageRange", maxDamageRange);
}

void SpawnSkillData::Init(Inventory& ownerInventory, Skill& skill)
{
    auto* spawner = PartOfSkillOwner<ISkillSpawnManager>(ownerInventory.Object());
    if (!spawner)
        return;
    const auto* attackable = ownerInventory.Find<IAttackable>();
    // Skill::Init passes the skill that holds this data, so the cast, which checks nothing, gets a
    // SpawnSkillData. The level is handed over as a number here, which is why Skill::LevelUp
    // disposes and initialises again. An owner that is not attackable counts as team 0.
    spawner->AddSpawnObject(std::static_pointer_cast<SpawnSkillData>(skill.SkillData), skill.Level,
                            attackable ? attackable->Team() : uint8_t{0});
}

void SpawnSkillData::Dispose(Inventory& ownerInventory)
{
    if (auto* spawner = PartOfSkillOwner<ISkillSpawnManager>(ownerInventory.Object()))
        spawner->RemoveSpawnObject(SpawnSkillGUID);
}

void SpawnSkillData::ActivateSkill(int level, Engine::SceneObject& owner, Engine::AudioSource* audioSource)
{
    SkillData::ActivateSkill(level, owner, audioSource);
    auto* spawner = PartOfSkillOwner<ISkillSpawnManager>(owner);
    if (!spawner)
        return;
    const Engine::Vec3 place = owner.Position();
    // The owner's height is dropped and SpawnYOffset is measured from 0. An owner at (3, 5, 4)
    // facing (0, 0, 1), with a distance of 2 and an offset of 0.5, summons at (3, 0.5, 6).
    const Engine::Vec3 position = Engine::Vec3(place.x, 0, place.z) +
                                  owner.Forward() * SpawnDistanceFromSummoner +
                                  Engine::Vec3(0, SpawnYOffset, 0); // whatever height the owner is at
    spawner->Spawn(SpawnSkillGUID, position, owner.Rotation());
}

float SpawnSkillData::GetWeaponDamagePercFromLevel(int level, WeaponQuality) const
{
    // Each call rolls anew, so two calls for one level can differ; the quality plays no part.
    return SkillDamage{minDamageRange, maxDamageRange}.RollBonus(level);
}

std::string SpawnSkillData::GetDescription(int level) const
{
    const IntRange factors = SkillDamage{minDamageRange, maxDamageRange}.At(level);
    // Shows the factors themselves, without the 1 that RollBonus takes off. The weapon is
    // optional, and its cooldown then reads as 0.
    return LocalizedDescription.Get({factors[0], factors[1],
                                     Engine::LocalizedNumber(WeaponData ? WeaponData->cooldown : 0, "0.0"),
                                     Duration, Duration});
}

} // namespace Tovak
