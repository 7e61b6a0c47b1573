#pragma once

#include "game/items/WeaponQuality.h"
#include "game/items/data/IntRange.h"
#include "game/items/skills/SkillData.h"

namespace Engine {
class Template;
}

namespace Tovak {

class WeaponData;

// Summons a unit for a while.
class SpawnSkillData : public SkillData
{
public:
    uint8_t SpawnSkillGUID = 0; // the unit's key among those that a character can summon
    float Duration = 0;         // seconds; the unit reads it
    std::shared_ptr<Engine::Template> Template, NetworkTemplate;
    float SpawnDistanceFromSummoner = 0;
    float SpawnYOffset = 0;
    std::shared_ptr<Tovak::WeaponData> WeaponData;       // its cooldown stands in the description
    IntRange minDamageRange{0, 0}, maxDamageRange{0, 0}; // factors at the first level and at the last

    float GetWeaponDamagePercFromLevel(int level, WeaponQuality weaponQuality) const;
    std::string GetDescription(int level) const override;
    void Init(Inventory& ownerInventory, Skill& skill) override;
    void Dispose(Inventory& ownerInventory) override;
    void ActivateSkill(int level, Engine::SceneObject& owner, Engine::AudioSource* audioSource) override;

    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
