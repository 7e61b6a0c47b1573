/*
 * Seats the dog on a bench for a random time, sometimes with an excited moment, and when the time
 * is up leaves only after the animation of getting up has ended. OnEnter draws the times, OnUpdate
 * clears the Sit flag when they run out, and the Sit_Up publisher then calls OnSatUp, which
 * changes the state.
 */
#include "game/campaign/companion/DizSitToBenchState.h"

#include "engine/animation/Animator.h"
#include "engine/scene/World.h"
#include "game/core/AnimEventPublisher.h"

using namespace Engine;

namespace Tovak {

namespace {
constexpr NameHash Sit = "Sit", Excited = "Excited";
}

DizSitToBenchState::DizSitToBenchState(Vec2 sitDurationRange, float chanceToGetExcited,
                                       float excitedTimeOffset, Animator& animator,
                                       StateMachine<DizStateType>& stateMachine)
    : DizState(stateMachine), sitDurationRange(sitDurationRange), chanceToGetExcited(chanceToGetExcited),
      excitedTimeOffset(excitedTimeOffset), animator(animator)
{
    for (AnimEventPublisher* publisher : animator.Behaviours<AnimEventPublisher>())
        if (publisher->Name() == "Sit_Up")
            publisher->OnExitAction.Add(this, &DizSitToBenchState::OnSatUp);
}

void DizSitToBenchState::Dispose()
{
    if (animator)
        for (AnimEventPublisher* publisher : animator->Behaviours<AnimEventPublisher>())
            publisher->OnExitAction.RemoveAllOf(this);
}

void DizSitToBenchState::OnEnter()
{
    DizState::OnEnter();
    Random& random = World::Get().GetRandom();
    exit = false;
    timerSit = 0;
    sitDuration = random.Float(sitDurationRange.x, sitDurationRange.y);
    animator->SetBool(Sit, true);
    getExcited = random.Float(0, 100) < chanceToGetExcited;
    // A sit of 8 s with an offset of 1.5 s puts the mark between 0 and 6.5 s.
    if (getExcited)
        excitedTimeMark = random.Float(0, sitDuration - excitedTimeOffset);
}

void DizSitToBenchState::OnUpdate()
{
    timerSit += World::Get().GetTime().Delta();
    if (exit)
        return;
    if (getExcited && timerSit >= excitedTimeMark) {
        getExcited = false;
        animator->SetTrigger(Excited);
    }
    if (timerSit >= sitDuration) {
        animator->SetBool(Sit, false);
        exit = true;
    }
}

void DizSitToBenchState::OnSatUp()
{
    // The subscription lasts beyond the state's exit, so getting up after he was called away must
    // not change the state again.
    if (isActive)
        stateMachine.ChangeState(DizStateType::WALK_TO_RANDOM_POINT);
}

void DizSitToBenchState::OnExit()
{
    DizState::OnExit();
    getExcited = false;
    animator->SetBool(Sit, false);
    // A trigger not yet used could otherwise fire at a later time.
    animator->ResetTrigger(Excited);
}

} // namespace Tovak
