/*
 * Holds the game data for item tests as three JSON texts: the assets, the service that gathers
 * them, and a hero template. They build on each other by name: the hero names a weapon and a
 * default hero from the assets, and the service names the databases, which list the single items.
 * ArmouryContent writes each text to its own file in a temporary content folder. Tests may depend
 * on the exact numbers, so a change to one here can reach far.
 */
#pragma once

// A small catalogue of items and a hero who carries them.
namespace Tovak::Test {

// Each key is an asset's name, and other entries refer to it by that name; an item also has to
// stand in its database's list. Guids are grouped: weapons from 1, equipables from 10, skills from
// 20, skins from 30, heroes from 40, the rest from 50. Skin bonuses count from 1 again. Level
// lists hold as many entries as their maximum level: 3 for heroes, 2 for equipables and skills.
// "NoBonus" does carry a melee bonus, 0.3. Notes cannot go inside the raw string, where they would
// become part of the JSON.
inline constexpr const char* ArmouryAssets = R"({
"Fists": {"type": "WeaponData", "guid": 1, "infiniteUses": true, "range": 1.5, "cooldown": 0.5, "modelReference": "Gun"},
"Pistol": {"type": "WeaponData", "guid": 2, "SubType": "PISTOL", "weaponType": "RANGED", "range": 10,
  "ReloadTime": 2, "cooldown": 0.5, "modelReference": "Gun"},
"Rifle": {"type": "WeaponData", "guid": 3, "SubType": "RIFLE", "Quality": "RARE", "modelReference": "Gun"},
"Grenade": {"type": "WeaponData", "guid": 4, "SubType": "THROWABLE", "infiniteUses": true,
  "DamageRange": [10, 10], "modelReference": "Gun"},
"Weapons": {"type": "WeaponDataDatabase", "weapons": ["Fists", "Pistol", "Rifle", "Grenade"], "bulletsData": [
  {"SubType": "PISTOL", "MagSize": 10, "MaxMagCount": 5}, {"SubType": "RIFLE", "MagSize": 14, "MaxMagCount": 2}]},
"Qualities": {"type": "WeaponQualityDataDatabase", "weaponQualityDatas": [
  {"Quality": "COMMON", "LevelRange": [0, 2], "DamageBonusLevelRange": [0, 1], "UnlockLevel": 1,
   "WeaponsNeededPerLevel": [0, 1], "DollarsPerLevel": [0, 10]}]},
"Ranges": {"type": "RangedWeaponsExtendedDamageDB", "rangedWeaponsExtendedDamageData":
  [{"rangedWeaponType": "PISTOL", "extendedRangeMultiplier": 2}]},

"Collar": {"type": "EquipableData", "guid": 10, "EquipableType": "COLLAR", "meleeBonus": 0.1},
"Spikes": {"type": "EquipableData", "guid": 11, "EquipableType": "COLLAR", "meleeBonus": 0.5},
"Equipables": {"type": "EquipableDataDatabase", "equipables": ["Collar", "Spikes"]},
"EquipableLevels": {"type": "EquipablesProgressionConfig", "MaxEquipableLevel": 2,
  "equipablesNeededPerLevel": [0, 1], "dollarsPerLevel": [0, 1]},

"Rage": {"type": "TestEffect", "GUID": 7},
"Charge": {"type": "EffectSkillData", "guid": 20, "SkillType": "BERSERKER", "Cooldown": 20, "effect": "Rage",
  "FirstLevelBoostPercentage": 0.2, "MaxLevelBoostPercentage": 0.4, "Duration": 5, "skillParticlesTemplate": "Sparks",
  "shouldModifyPosition": true, "modifyPosition": [0, 1, 0]},
"Throw": {"type": "WeaponSkillData", "guid": 21, "SkillType": "HOT_FRAG", "Cooldown": 10, "weaponData": "Grenade",
  "minDamageRange": [2, 3], "maxDamageRange": [4, 6]},
"Refill": {"type": "LuckyCharmSkillData", "guid": 22, "SkillType": "LUCKY_CHARM", "Cooldown": 10,
  "FirstLevelBoostPercentage": 0.5, "MaxLevelBoostPercentage": 0.5, "skillParticlesTemplate": "Sparks"},
"Turret": {"type": "SpawnSkillData", "guid": 23, "SkillType": "SWEEPER", "Cooldown": 10, "SpawnSkillGUID": 9,
  "SpawnDistanceFromSummoner": 2, "SpawnYOffset": 1},
"Skills": {"type": "SkillDataDatabase", "skills": ["Charge", "Throw", "Refill", "Turret"]},
"SkillLevels": {"type": "SkillsProgressionConfig", "MaxSkillLevel": 2, "skillsNeededPerLevel": [0, 1], "dollarsPerLevel": [0, 1]},

"PirateColors": {"type": "Material"}, "DazuColors": {"type": "Material"}, "RexColors": {"type": "Material"},
"PirateCoat": {"type": "CostumeSkinData", "guid": 30, "SkinSetName": "pirate", "SkinPart": "COSTUME", "modelReference": "PirateColors"},
"PirateHat": {"type": "HatSkinData", "guid": 31, "SkinSetName": "pirate", "SkinPart": "HAT", "modelReference": "Hat",
  "CompatibleHeroes": ["Dazu", "Rex"]},
"Crown": {"type": "HatSkinData", "guid": 32, "SkinSetName": "king", "SkinPart": "HAT", "modelReference": "Hat",
  "HasSpecialBonus": true, "CompatibleHeroes": ["Dazu"]},
"Skins": {"type": "SkinDataDatabase", "skinSets": [
  {"GUID": "pirate", "costumeData": "PirateCoat", "hatData": "PirateHat"}, {"GUID": "king", "hatData": "Crown"}]},
"NoBonus": {"type": "SkinBonusData", "guid": 1, "IsDefault": true, "MeleeBonus": 0.3},
"Strong": {"type": "SkinBonusData", "guid": 2, "MeleeBonus": 0.1},
"SkinBonuses": {"type": "SkinBonusDataDatabase", "skinBonuses": ["Strong"], "defaultSkinBonus": "NoBonus"},

"Dazu": {"type": "HeroData", "guid": 40, "IsDefault": true, "materialAsset": "DazuColors"},
"Rex": {"type": "HeroData", "guid": 41, "materialAsset": "RexColors", "ExpCardItemData": "RexCard",
  "BonusList": [{"RequireLevel": 0, "BonusType": "SPEED", "BonusValue": 0.25}]},
"Heroes": {"type": "HeroesDB", "AllHeroes": ["Dazu", "Rex"]},
"HeroLevels": {"type": "ItemProgressionConfig", "MaxLevel": 3, "DollarCostPerLevel": [0, 1, 2], "CardsCostPerLevel": [0, 1, 2]},

"RexCard": {"type": "ItemsSystem.CurrencyData", "guid": 50},
"GemItem": {"type": "ItemData", "guid": 51}, "DollarGemItem": {"type": "ItemData", "guid": 52},
"Misc": {"type": "MiscItemDB", "Items": ["RexCard", "GemItem", "DollarGemItem"]},

"Icons": {"type": "CategoryItemIcons"}, "Order": {"type": "RewardsOrderConfig"},
"Conversion": {"type": "ConversionDatabase"}, "Sell": {"type": "SellDatabase"}, "Types": {"type": "WeaponSubTypeSprites"}
})";

// Ties each field of the ItemsService to an asset above, so renaming a database there means
// renaming it here. One path through the data: "SkinsDB" names "Skins", whose set "king" names
// "Crown", whose model is the template "Hat". That set has a hat but no costume, while "pirate"
// has both. Icons, Order, Conversion, Sell and Types consist of nothing but their type, enough to
// fill their fields.
inline constexpr const char* ArmouryItems =
    R"({"components": [{"type": "ItemsService", "WeaponsDB": "Weapons",
"WeaponsQualityDB": "Qualities", "RangedWeaponsExtendedDamageDB": "Ranges", "EquipablesDB": "Equipables",
"EquipablesProgressionConfig": "EquipableLevels", "SkillsDB": "Skills", "SkillsProgressionConfig": "SkillLevels",
"SkinsDB": "Skins", "SkinBonusesDB": "SkinBonuses", "HeroProgressionConfig": "HeroLevels", "HeroesDB": "Heroes",
"MiscDB": "Misc", "categoryItemIcons": "Icons", "rewardsOrder": "Order", "conversionDatabase": "Conversion",
"sellDatabase": "Sell", "weaponSubTypeSprites": "Types"}]})";

// RecordedSkills takes the place of the fighter's effect, attack skill and spawn managers. Both
// hands and the weapon barrel share the one child "Hand", while "Head" carries the hat and is also
// where RecordedSkills looks for the particles' place. The default weapon, "Fists", has infinite
// uses, so the hero starts with something that does not run out. "Dazu" is the default hero here
// and is marked as such in the assets too.
inline constexpr const char* ArmouryHero = R"({"name": "Hero", "components": [
{"type": "LocalTimerManager"}, {"type": "BonusManager"}, {"type": "PlayerInputManager"}, {"type": "RecordedSkills"},
{"type": "Model"}, {"type": "AudioSource"},
{"type": "PlayerInventory", "defaultWeapons": [{"WeaponData": "Fists"}], "rightHandTransform": "Hand",
 "leftHandTransform": "Hand", "weaponBarrelTransform": "Hand", "hatTransform": "Head", "inventoryAudioSource": ".",
 "defaultHero": "Dazu"}],
"children": [{"name": "Hand"}, {"name": "Head"}]})";

} // namespace Tovak::Test
