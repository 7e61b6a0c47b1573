/*
 * Finds skills by guid, through an index, or by type, by walking the list. The index is made from
 * the list in OnEnabled.
 */
#include "game/items/skills/SkillDataDatabase.h"

#include "engine/content/Fields.h"
#include "game/items/skills/SkillData.h"

namespace Tovak {

namespace {

const Engine::RegisterAsset<SkillDataDatabase> registration("SkillDataDatabase");

} // namespace

std::shared_ptr<SkillData> SkillDataDatabase::GetSkillDataFromGUID(uint16_t guid) const
{
    return FindIn(skillsDB, guid);
}

std::vector<std::shared_ptr<SkillData>> SkillDataDatabase::GetAllSkillsOfType(SkillType type) const
{
    std::vector<std::shared_ptr<SkillData>> found;
    for (const auto& skill : skills)
        if (skill->SkillType == type)
            found.push_back(skill);
    return found;
}

void SkillDataDatabase::OnEnabled()
{
    // Has to run after `skills` is filled and before the first lookup by guid, which reads the
    // index and not the list.
    skillsDB = IndexByGuid<SkillData>(skills);
}

void SkillDataDatabase::Describe(Engine::Fields& f)
{
    f("skills", skills);
}

} // namespace Tovak
