/*
 * Turns a clip into countdowns on the character's timers, one for its end and one for each event.
 * Init has to come before playing, stopping or setting callbacks, since these go through the
 * timers manager it stores. Each callback is kept here and passed to the timers as well, because
 * Play registers it again on every run.
 */
#include "game/combat/clips/AnimationWrapper.h"

#include "engine/content/Fields.h"
#include "game/core/time/ITimersManager.h"

namespace Tovak {

namespace {
const Engine::RegisterAsset<AnimationWrapper> registration("AnimationWrapper");
}

void AnimationEvent::Describe(Engine::Fields& f)
{
    f("name", Name)("invokeTime", InvokeTime)("timerHandle", timerHandle);
    f.Check(timerHandle != TimerHandle::UNDEFINED, "timerHandle", "a countdown of its own");
}

void AnimationEvent::Init(ITimersManager& timers)
{
    timersManager = timers;
    timers.UpdateTimerCallbacks(timerHandle, OnInvoke, {});
}

void AnimationEvent::SetOnInvoke(std::function<void()> callback)
{
    // Play hands this stored callback to every new countdown; the call below also passes it on for
    // the handle as it stands now.
    OnInvoke = std::move(callback);
    timersManager->UpdateTimerCallbacks(timerHandle, OnInvoke, {});
}

void AnimationEvent::Play(float playbackSpeed)
{
    // The speed must be above 0. Faster playing shortens the wait: an event at 0.6 seconds comes
    // after 0.3 at speed 2.
    timersManager->RegisterTimer(timerHandle, InvokeTime / playbackSpeed, OnInvoke);
}

void AnimationEvent::Stop()
{
    timersManager->StopTimer(timerHandle);
}

void AnimationWrapper::Describe(Engine::Fields& f)
{
    f("name", Name)("duration", Duration)("events", Events)("weaponSubType", WeaponSubType);
    f("exitTimerHandle", exitTimerHandle);
    f.Check(exitTimerHandle != TimerHandle::UNDEFINED, "exitTimerHandle", "a countdown of its own");
}

void AnimationWrapper::Init(ITimersManager& timers)
{
    timersManager = timers;
    timers.UpdateTimerCallbacks(exitTimerHandle, OnAnimExit, {});
    for (AnimationEvent& event : Events)
        event.Init(timers);
}

// The pointer leads into Events and holds only until that vector changes. Where two events have
// the same name, the first is found.
AnimationEvent* AnimationWrapper::FindEvent(const std::string& name)
{
    for (AnimationEvent& event : Events)
        if (event.Name == name)
            return &event;
    return nullptr;
}

void AnimationWrapper::SetOnAnimExit(std::function<void()> callback)
{
    OnAnimExit = std::move(callback);
    timersManager->UpdateTimerCallbacks(exitTimerHandle, OnAnimExit, {});
}

// The exit comes first: when a long frame covers both, it fires before the last events.
void AnimationWrapper::Play(float playbackSpeed)
{
    // Divided by the same speed as the events, so that they keep their place within the clip.
    timersManager->RegisterTimer(exitTimerHandle, Duration / playbackSpeed, OnAnimExit);
    for (AnimationEvent& event : Events)
        event.Play(playbackSpeed);
}

void AnimationWrapper::Stop()
{
    timersManager->StopTimer(exitTimerHandle);
    for (AnimationEvent& event : Events)
        event.Stop();
}

} // namespace Tovak
