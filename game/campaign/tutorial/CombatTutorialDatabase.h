#pragma once

#include "engine/content/Asset.h"
#include "engine/text/Localization.h"

#include <memory>
#include <vector>

namespace Tovak {

class SkillData;
class WeaponData;

// What a newcomer learns to fight with, how much of it he is asked, and what he is told meanwhile.
class CombatTutorialDatabase : public Engine::Asset
{
public:
    struct StartingWeapon
    {
        std::shared_ptr<WeaponData> weapon;
        int quantity = 1;
        void Describe(Engine::Fields& fields);
    };
    struct StartingSkill
    {
        std::shared_ptr<SkillData> tutorialSkill, saveSkill; // for the lesson, and to keep
        int quantity = 1;
        void Describe(Engine::Fields& fields);
    };

    std::vector<StartingWeapon> startingWeapons;
    std::vector<StartingSkill> startingSkills;
    int firstRoundPickUpCount = 4, secondRoundPickUpCount = 8;
    int firstRoundEnemyCount = 4, secondRoundEnemyCount = 1;
    // Seconds
    float intialMiddleTextDelayDuration = 1, middleTextDuration = 3, holdIconShowDelayDuration = 1;
    float textTransitionDuration = 1;
    std::vector<float> textDurations; // of the hints, in the order in which they are shown
    float endTransitionDuration = 1;
    int skillDamage = 50;                                  // the hit points of the last enemy
    std::vector<Engine::LocalizedText> localizedDialogues; // the hints

    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
