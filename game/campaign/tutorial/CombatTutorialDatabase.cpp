/*
 * Reads what the fighting lesson is made of and checks the parts that the lesson uses without
 * looking: the weapons, both versions of each skill, and the lists that are read by index.
 */
#include "game/campaign/tutorial/CombatTutorialDatabase.h"

#include "engine/content/Fields.h"
#include "game/items/data/WeaponData.h"
#include "game/items/skills/SkillData.h"

namespace Tovak {

namespace {
const Engine::RegisterAsset<CombatTutorialDatabase> registration("CombatTutorialDatabase");
}

void CombatTutorialDatabase::StartingWeapon::Describe(Engine::Fields& f)
{
    f("weapon", weapon)("quantity", quantity);
    f.Check(weapon != nullptr, "weapon", "the name of a weapon");
}

void CombatTutorialDatabase::StartingSkill::Describe(Engine::Fields& f)
{
    f("tutorialSkill", tutorialSkill)("saveSkill", saveSkill)("quantity", quantity);
    // One check covers both skills, so a missing saveSkill is reported under tutorialSkill as
    // well.
    f.Check(tutorialSkill && saveSkill, "tutorialSkill", "the names of two skills, one to keep");
}

void CombatTutorialDatabase::Describe(Engine::Fields& f)
{
    f("startingWeapons", startingWeapons)("startingSkills", startingSkills);
    f("firstRoundPickUpCount", firstRoundPickUpCount)("secondRoundPickUpCount", secondRoundPickUpCount);
    f("firstRoundEnemyCount", firstRoundEnemyCount)("secondRoundEnemyCount", secondRoundEnemyCount);
    f("intialMiddleTextDelayDuration", intialMiddleTextDelayDuration)("middleTextDuration",
                                                                      middleTextDuration);
    f("holdIconShowDelayDuration", holdIconShowDelayDuration)("textTransitionDuration",
                                                              textTransitionDuration);
    f("textDurations", textDurations)("endTransitionDuration", endTransitionDuration);
    f("skillDamage", skillDamage)("localizedDialogues", localizedDialogues);
    // CombatTutorialHints::Duration uses the last entry for any place beyond the list, so more
    // than six hints still work, but the list must not be empty.
    f.Check(textDurations.size() >= 6, "textDurations", "a duration for each of six hints");
    // The ending shows the hint at index 6, which needs at least seven entries.
    f.Check(localizedDialogues.size() >= 7, "localizedDialogues", "seven hints");
}

} // namespace Tovak
