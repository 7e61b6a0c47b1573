/*
 * Runs the fighting half of the lesson: a round of enemies to shoot, then a single one for the
 * skill. Two things go on side by side: routines that show hints by the clock, and death events
 * that count kills. The kills lead: when a round is complete, the handler stops the running
 * routine wherever it is, then starts the next one or ends the lesson. Routines and ammunition
 * listeners hang on one CoroutinesHandler, made on entering and disposed of on leaving.
 */
#include "game/campaign/tutorial/InCombatTutorialAttackState.h"

#include "game/campaign/tutorial/CombatTutorialDatabase.h"
#include "game/campaign/tutorial/CombatTutorialSpawner.h"
#include "game/core/CoroutinesHandler.h"
#include "game/core/IEventAggregator.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/events/TutorialEvents.h"
#include "game/items/inventory/EquipedWeaponSlot.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/weapons/IBulletManager.h"
#include "game/items/weapons/LiveWeaponRecord.h"
#include "game/ui/screens/hud/IInGameUIService.h"

using namespace Engine;

namespace Tovak {

namespace {

// A spawner must be registered with the tracker before this state is entered.
CombatTutorialSpawner& Spawner()
{
    return *Service<ITracker<CombatTutorialSpawner>>().GetFirst();
}

} // namespace

InCombatTutorialAttackState::InCombatTutorialAttackState(CombatTutorialHints& hints,
                                                         std::shared_ptr<CombatTutorialDatabase> data,
                                                         std::function<void()> Finish)
    : hints(hints), combatTutorialDB(std::move(data)), Finish(std::move(Finish))
{
}

void InCombatTutorialAttackState::OnEnter()
{
    // Entering starts the count afresh, so the same state object can be used again.
    hasFinishedFirstEnemyRound = hasFinishedSecondEnemyRound = false;
    enemyKillCount = 0;
    auto& events = Service<IEventAggregator>();
    events.Subscribe<OnEnemyDeathEventArgs>(this);
    events.Invoke(this, OnCombatTutorialChangedToAttackStateEventArgs());
    routinesHandler = CoroutinesHandler::Create("Combat Tutorial Attack");
    // Needs the handler made just above, since the listeners are bound to it.
    RefillWeaponsThatRunDry();
    lesson = routinesHandler->StartRoutine(TeachToAttack());
}

void InCombatTutorialAttackState::OnExit()
{
    Service<IEventAggregator>().Unsubscribe<OnEnemyDeathEventArgs>(this);
    if (routinesHandler)
        routinesHandler->Dispose();
}

void InCombatTutorialAttackState::RefillWeaponsThatRunDry()
{
    // Slots without a record or a bullet manager are passed over. The type is captured by value
    // because the listener is called long after this loop has ended.
    const auto& inventory = *Service<IMasterManagerService>().Dazu()->Find<Inventory>();
    for (const auto& slot : inventory.EquipedWeaponSlots())
        if (const auto bullets = slot->Record() ? slot->Record()->BulletManager() : nullptr)
            bullets->OnTotalBulletsUpdated().Add(routinesHandler.Get(),
                                                 [type = bullets->SubType()](int total) {
                                                     if (total <= 0)
                                                         Spawner().SpawnBulletByType(type);
                                                 });
}

// Opens by waiting out hint 2, which the movement state put up just before it handed over.
Routine InCombatTutorialAttackState::TeachToAttack()
{
    co_await Seconds(hints.Duration()); // the last one of the running lesson
    hints.Next();
    hints.Hide();
    // Awaited before the joystick is enabled, so the player gets his attack only once this routine
    // has run through.
    co_await Spawner().SpawnEnemiesRoutine();
    auto& screen = Service<IInGameUIService>();
    screen.EnableAttackJoystick(true);
    screen.EnableWeaponsUI(true);
    hints.Show(3);
    co_await Seconds(hints.Duration());
    hints.Next();
    hints.Hide();
    co_await Seconds(combatTutorialDB->textTransitionDuration);
    hints.Show(4);
    co_await Seconds(hints.Duration());
    hints.Next();
    hints.Hide();
}

void InCombatTutorialAttackState::Handler(const void*, const OnEnemyDeathEventArgs&)
{
    ++enemyKillCount;
    // The count starts again for the second round. With 4 and 1 as the two sizes, the fourth kill
    // sets it back to 0, the second test of the same call sees 0 and fails, and the next kill
    // makes it 1 and ends the lesson.
    if (!hasFinishedFirstEnemyRound && enemyKillCount >= combatTutorialDB->firstRoundEnemyCount) {
        hasFinishedFirstEnemyRound = true;
        enemyKillCount = 0;
        // A quick player may be done while hints 3 or 4 are still due; left running, that routine
        // would hide or replace the hint of TeachSkills.
        lesson.Stop();
        lesson = routinesHandler->StartRoutine(TeachSkills());
    }
    if (hasFinishedFirstEnemyRound && !hasFinishedSecondEnemyRound &&
        enemyKillCount >= combatTutorialDB->secondRoundEnemyCount) {
        hasFinishedSecondEnemyRound = true;
        // Stopped before its Hide is reached, so hint 5 stays up if the enemy falls early.
        lesson.Stop();
        Finish();
    }
}

Routine InCombatTutorialAttackState::TeachSkills()
{
    co_await Seconds(1);
    hints.Show(5);
    Spawner().SpawnSingleEnemy(combatTutorialDB->skillDamage);
    Service<IInGameUIService>().EnableSkillsUI(true);
    co_await Seconds(hints.Duration());
    hints.Next();
    hints.Hide();
}

} // namespace Tovak
