/*
 * Passes an animator state's callbacks on as events, for code that finds the publisher by name.
 * Entering and leaving both reset hasFired, so each visit can announce its coming end anew.
 */
#include "game/core/AnimEventPublisher.h"

#include "engine/animation/Animator.h"
#include "engine/content/Fields.h"

#include <utility>

namespace Tovak {

namespace {
const Engine::RegisterAsset<AnimEventPublisher> registration("AnimEventPublisher");
}

AnimEventPublisher* AnimEventPublisher::Find(Engine::Animator& animator, const std::string& name)
{
    // Of several with the same name the first is returned.
    for (AnimEventPublisher* publisher : animator.Behaviours<AnimEventPublisher>())
        if (publisher->Name() == name)
            return publisher;
    return nullptr;
}

void AnimEventPublisher::OnEnter(Engine::Animator&, float length)
{
    hasFired = false;
    OnStart(length);
}

void AnimEventPublisher::OnUpdate(Engine::Animator&, float normalisedTime)
{
    OnUpdateAction();
    // The flag is set only once the time is reached: with 0.8, a time of 0.5 does nothing, 0.85
    // fires and 1.9 is ignored.
    if (normalisedTime >= aboutToExitTime && !std::exchange(hasFired, true))
        OnBeforeExit();
}

void AnimEventPublisher::OnExit(Engine::Animator&)
{
    hasFired = false;
    OnExitAction();
}

void AnimEventPublisher::Describe(Engine::Fields& f)
{
    f("name", _name)("aboutToExitTime", aboutToExitTime);
}

} // namespace Tovak
