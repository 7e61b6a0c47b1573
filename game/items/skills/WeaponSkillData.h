#pragma once

#include "game/items/WeaponQuality.h"
#include "game/items/data/IntRange.h"
#include "game/items/skills/SkillData.h"

namespace Tovak {

class WeaponData;

// Throws a weapon of its own.
class WeaponSkillData : public SkillData
{
public:
    IntRange minDamageRange{0, 0}, maxDamageRange{0, 0}; // factors at the first level and at the last
    std::shared_ptr<WeaponData> weaponData;

    float GetWeaponDamagePercFromLevel(int level, WeaponQuality weaponQuality) const;
    std::string GetDescription(int level) const override;
    void Init(Inventory& ownerInventory, Skill& skill) override;
    void Dispose(Inventory& ownerInventory) override;
    void ActivateSkill(int level, Engine::SceneObject& owner, Engine::AudioSource* audioSource) override;

    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
