/*
 * Declares the asset that holds the list of skills and a guid index made from it.
 */
#pragma once

#include "engine/content/Asset.h"
#include "game/items/data/GuidIndex.h"
#include "game/items/skills/SkillType.h"

#include <vector>

namespace Tovak {

class SkillData;

class SkillDataDatabase : public Engine::Asset
{
public:
    std::vector<std::shared_ptr<SkillData>> skills;

    std::shared_ptr<SkillData> GetSkillDataFromGUID(uint16_t guid) const; // or none
    // Refers to the list itself, so it must not be kept longer than the database;
    // GetAllSkillsOfType returns a new vector.
    const std::vector<std::shared_ptr<SkillData>>& GetAllSkills() const { return skills; }
    std::vector<std::shared_ptr<SkillData>> GetAllSkillsOfType(SkillType type) const;

    void Describe(Engine::Fields& fields) override;
    void OnEnabled() override;

private:
    GuidIndex<SkillData> skillsDB;
};

} // namespace Tovak
