#pragma once

#include "engine/scene/Ref.h"
#include "engine/scene/Routine.h"
#include "game/campaign/tutorial/CombatTutorialHints.h"
#include "game/core/IState.h"
#include "game/core/ISubscriber.h"
#include "game/core/events/CombatEvents.h"

#include <functional>

namespace Tovak {

class CombatTutorialDatabase;
class CoroutinesHandler;

// Learning to fight: four who hold still, then a big one for the skill.
class InCombatTutorialAttackState : public IState, public ISubscriber<OnEnemyDeathEventArgs>
{
public:
    // `Finish` ends the whole lesson, with the last hint still on the screen.
    InCombatTutorialAttackState(CombatTutorialHints& hints, std::shared_ptr<CombatTutorialDatabase> data,
                                std::function<void()> Finish);
    void OnEnter() override;
    void OnExit() override;

    void Handler(const void* sender, const OnEnemyDeathEventArgs& e) override;

private:
    Engine::Routine TeachToAttack();
    Engine::Routine TeachSkills();
    void RefillWeaponsThatRunDry();

    CombatTutorialHints& hints;
    std::shared_ptr<CombatTutorialDatabase> combatTutorialDB;
    std::function<void()> Finish;
    Engine::Ref<CoroutinesHandler> routinesHandler; // while it runs; it hears of empty weapons, too
    Engine::RoutineHandle lesson;
    bool hasFinishedFirstEnemyRound = false, hasFinishedSecondEnemyRound = false;
    int enemyKillCount = 0;
};

} // namespace Tovak
