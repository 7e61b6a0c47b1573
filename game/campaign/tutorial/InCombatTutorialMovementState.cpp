/*
 * Runs the running half of the lesson: it introduces the movement, explains the pick-ups and
 * counts them until both rounds are collected. One routine plays the introduction; the first
 * powerup event cuts it short if need be and starts a second one with the hints. The spawnable
 * events are counted apart from both, and that count alone brings the second round and the change
 * to the attack state. Subscriptions and routines last from OnEnter to OnExit.
 */
#include "game/campaign/tutorial/InCombatTutorialMovementState.h"

#include "game/campaign/tutorial/CombatTutorialDatabase.h"
#include "game/campaign/tutorial/CombatTutorialSpawner.h"
#include "game/core/CoroutinesHandler.h"
#include "game/core/IEventAggregator.h"
#include "game/core/events/TutorialEvents.h"
#include "game/ui/screens/hud/IInGameUIService.h"
#include "game/ui/screens/tutorial/ICombatTutorialUIService.h"
#include "game/ui/screens/tutorial/ITutorialUIService.h"

using namespace Engine;

namespace Tovak {

InCombatTutorialMovementState::InCombatTutorialMovementState(
    StateMachine<InCombatTutorialState>& stateMachine, CombatTutorialHints& hints,
    std::shared_ptr<CombatTutorialDatabase> data)
    : stateMachine(stateMachine), hints(hints), combatTutorialDB(std::move(data))
{
}

void InCombatTutorialMovementState::OnEnter()
{
    hasFinishedFirstRound = false;
    spawnablesPickedCount = 0;
    auto& events = Service<IEventAggregator>();
    events.Subscribe<OnPowerupPickedEventArgs>(this);
    events.Subscribe<OnSpawnablePickedEventArgs>(this);
    routinesHandler = CoroutinesHandler::Create("Combat Tutorial Movement");
    firstRoutine = routinesHandler->StartRoutine(LetHimRun());
}

void InCombatTutorialMovementState::OnExit()
{
    auto& events = Service<IEventAggregator>();
    events.Unsubscribe<OnPowerupPickedEventArgs>(this);
    events.Unsubscribe<OnSpawnablePickedEventArgs>(this);
    if (routinesHandler)
        routinesHandler->Dispose();
}

Routine InCombatTutorialMovementState::LetHimRun()
{
    auto& screen = Service<ICombatTutorialUIService>();
    // The time the text takes to leave is part of its total. With 3 seconds in all and 0.5 for
    // leaving, it is told to go after 2.5 and the routine moves on at 3.
    const float leaving = screen.GetMiddleTextDisableDuration();
    co_await Seconds(combatTutorialDB->intialMiddleTextDelayDuration);
    screen.ShowMiddleText(true, true);
    co_await Seconds(combatTutorialDB->middleTextDuration - leaving);
    screen.ShowMiddleText(false, true);
    co_await Seconds(leaving);
    Service<IEventAggregator>().Invoke(this, OnCombatTutorialEnableMovementEventArgs());
    co_await Seconds(combatTutorialDB->holdIconShowDelayDuration);
    screen.ShowHowToHoldIcon(true);
    Service<IInGameUIService>().EnableMovementJoystick(true);
}

void InCombatTutorialMovementState::Handler(const void*, const OnPowerupPickedEventArgs&)
{
    // Only the first powerup counts, so the explanation starts once. OnExit unsubscribes again for
    // the case that none was picked.
    Service<IEventAggregator>().Unsubscribe<OnPowerupPickedEventArgs>(this);
    // The player was faster than the introduction: the text is taken down and the joystick enabled
    // here, as the stopped routine may not have come that far.
    if (firstRoutine.IsRunning()) {
        firstRoutine.Stop();
        Service<ICombatTutorialUIService>().ShowMiddleText(false, false);
        Service<IInGameUIService>().EnableMovementJoystick(true);
    }
    Service<ITutorialUIService>().EnableTutorialScreen(true);
    secondRoutine = routinesHandler->StartRoutine(ExplainPickUps());
}

Routine InCombatTutorialMovementState::ExplainPickUps()
{
    hints.Show(0);
    co_await Seconds(hints.Duration());
    hints.Next();
    hints.Hide();
    co_await Seconds(combatTutorialDB->textTransitionDuration);
    hints.Show(1);
    co_await Seconds(hints.Duration());
    // There is no Next after this hint; the handler of the pick-ups calls it when it moves on to
    // hint 2.
    hints.Hide();
}

void InCombatTutorialMovementState::Handler(const void*, const OnSpawnablePickedEventArgs&)
{
    // Tested for exactly 2, so the icon is sent away once and not at each later pick-up.
    if (++spawnablesPickedCount == 2)
        Service<ICombatTutorialUIService>().ShowHowToHoldIcon(false);
    const int firstRound = combatTutorialDB->firstRoundPickUpCount;
    // The count runs on through both rounds. With rounds of 3 and 4, the third pick-up brings the
    // second round and the seventh ends this state; the flag keeps pick-ups four to seven from
    // spawning it again.
    if (!hasFinishedFirstRound && spawnablesPickedCount >= firstRound) {
        hasFinishedFirstRound = true;
        Service<ITracker<CombatTutorialSpawner>>().GetFirst()->SpawnSecondRound();
        Service<IInGameUIService>().EnablePlayerHealthBar(true);
    }
    if (spawnablesPickedCount >= firstRound + combatTutorialDB->secondRoundPickUpCount) {
        // A late Hide from the explanation would take away hint 2, which has to outlast this
        // state: the attack state begins by waiting for it.
        secondRoutine.Stop();
        hints.Next();
        hints.Show(2);
        // Comes last, because OnExit disposes of the handler that the routines run on.
        stateMachine.ChangeState(InCombatTutorialState::COMBAT_TURORIAL_ATTACK);
    }
}

} // namespace Tovak
