#pragma once

#include "engine/content/Asset.h"
#include "engine/scene/Ref.h"
#include "game/core/time/TimerHandle.h"
#include "game/items/WeaponSubType.h"

#include <functional>
#include <string>
#include <vector>

namespace Tovak {

class ITimersManager;

// A named moment of an attack clip.
class AnimationEvent
{
public:
    std::string Name;
    float InvokeTime = 0; // seconds after the clip's start
    TimerHandle timerHandle = TimerHandle::UNDEFINED;

    void Init(ITimersManager& timers);
    void SetOnInvoke(std::function<void()> callback);
    void Play(float playbackSpeed);
    void Stop();
    void Describe(Engine::Fields& fields);

private:
    std::function<void()> OnInvoke;
    Engine::Ref<ITimersManager> timersManager;
};

// How long an attack lasts, and when what happens in it. Each countdown of a character needs a handle
// of its own: two users of one restart each other's.
class AnimationWrapper : public Engine::Asset
{
public:
    std::string Name;
    float Duration = 0; // seconds
    std::vector<AnimationEvent> Events;
    Tovak::WeaponSubType WeaponSubType = Tovak::WeaponSubType::UNARMED;
    TimerHandle exitTimerHandle = TimerHandle::UNDEFINED;

    void Init(ITimersManager& timers);
    AnimationEvent* FindEvent(const std::string& name); // or none
    void SetOnAnimExit(std::function<void()> callback);
    void Play(float playbackSpeed);
    void Stop();
    void Describe(Engine::Fields& fields) override;

private:
    std::function<void()> OnAnimExit;
    Engine::Ref<ITimersManager> timersManager;
};

} // namespace Tovak
