/*
 * Declares the state of the running half. Two kinds of pick-up event drive it: one starts the
 * explanation, the other is counted and leads on to the fighting half. It changes the state itself
 * through the machine it is given, where the attack state only calls back when it is done.
 */
#pragma once

#include "engine/scene/Ref.h"
#include "engine/scene/Routine.h"
#include "game/campaign/tutorial/CombatTutorialHints.h"
#include "game/campaign/tutorial/InCombatTutorialState.h"
#include "game/core/ISubscriber.h"
#include "game/core/StateMachine.h"
#include "game/core/events/CombatEvents.h"

namespace Tovak {

class CombatTutorialDatabase;
class CoroutinesHandler;

// Learning to run: two rounds of things to pick up.
class InCombatTutorialMovementState : public IState,
                                      public ISubscriber<OnPowerupPickedEventArgs>,
                                      public ISubscriber<OnSpawnablePickedEventArgs>
{
public:
    // Machine and hints are kept by reference and must outlive this state; the data is shared.
    InCombatTutorialMovementState(StateMachine<InCombatTutorialState>& stateMachine,
                                  CombatTutorialHints& hints, std::shared_ptr<CombatTutorialDatabase> data);
    void OnEnter() override;
    void OnExit() override;

    void Handler(const void* sender, const OnPowerupPickedEventArgs& e) override;
    void Handler(const void* sender, const OnSpawnablePickedEventArgs& e) override;

private:
    Engine::Routine LetHimRun();
    Engine::Routine ExplainPickUps();

    StateMachine<InCombatTutorialState>& stateMachine;
    CombatTutorialHints& hints;
    std::shared_ptr<CombatTutorialDatabase> combatTutorialDB;
    Engine::Ref<CoroutinesHandler> routinesHandler; // while it runs
    // The introduction and the explanation of pick-ups, kept so that the handlers can cut them
    // short.
    Engine::RoutineHandle firstRoutine, secondRoutine;
    bool hasFinishedFirstRound = false;
    // Adds up over both rounds; back to 0 on entering.
    int spawnablesPickedCount = 0;
};

} // namespace Tovak
