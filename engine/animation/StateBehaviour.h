#pragma once

#include "engine/content/Asset.h"

namespace Engine {

class Animator;

// Attached to an animator's state, it hears when the state is entered, plays and is left. Each
// animator has copies of its own, found by Animator::Behaviours. The callbacks may do anything to
// the animator, its object included.
//
//   class AnimEventPublisher : public StateBehaviour { … };
//   const RegisterAsset<AnimEventPublisher> registration("AnimEventPublisher");
class StateBehaviour : public Asset
{
public:
    // `length` is one pass in seconds at the state's speed.
    virtual void OnEnter(Animator& /*animator*/, float /*length*/) {}
    // Each frame; 1 is the end of the first pass, and a loop goes on past it.
    virtual void OnUpdate(Animator& /*animator*/, float /*normalisedTime*/) {}
    virtual void OnExit(Animator& /*animator*/) {}
};

} // namespace Engine
