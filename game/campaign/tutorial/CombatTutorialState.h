/*
 * Declares the state that runs the fighting lesson as a whole. It owns a nested state machine for
 * the running half and the fighting half, and passes its own updates on to it. The skip event
 * comes in through the handler, next to the normal way out through Finish.
 */
#pragma once

#include "engine/scene/Ref.h"
#include "engine/scene/Routine.h"
#include "game/campaign/tutorial/CombatTutorialHints.h"
#include "game/campaign/tutorial/InCombatTutorialState.h"
#include "game/core/ISubscriber.h"
#include "game/core/StateMachine.h"
#include "game/core/events/TutorialEvents.h"

#include <functional>

namespace Tovak {

class CombatTutorialDatabase;
class CoroutinesHandler;

// The fighting lesson, a newcomer's first minutes: he learns to run, then to fight. However it ends, it
// ends once.
class CombatTutorialState : public IState, public ISubscriber<OnTutorialSkippedEventArgs>
{
public:
    explicit CombatTutorialState(std::function<void()> onCombatTutorialFinished);
    void OnEnter() override;
    void OnUpdate() override { inTutorialStateMachine.Update(); }
    void OnExit() override;
    void Dispose() override;

    void Handler(const void* sender, const OnTutorialSkippedEventArgs& e) override;

private:
    void EquipStartingItems();
    void SetUpSpawner();
    void OnLoadingTransitionOut();
    void Finish();
    Engine::Routine FinishRoutine();
    Engine::Routine SkipRoutine();

    std::shared_ptr<CombatTutorialDatabase> tutorialData;
    std::function<void()> onCombatTutorialFinished;
    // Declared before the machine, so it is destroyed after it: both halves are written to keep a
    // reference to such hints, not a copy.
    CombatTutorialHints hints;
    StateMachine<InCombatTutorialState> inTutorialStateMachine;
    Engine::Ref<CoroutinesHandler> routinesHandler; // while it runs
    bool isEnding = false;
};

} // namespace Tovak
