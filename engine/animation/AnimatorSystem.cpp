#include "engine/animation/AnimatorSystem.h"

#include "engine/animation/Animator.h"

namespace Engine {

void AnimatorSystem::Animate(float seconds)
{
    animators_.Run([seconds](Component& component) {
        auto& animator = static_cast<Animator&>(component);
        if (seconds > 0 || !animator.posed_) // figures that appear while time stands still have a pose too
            animator.Advance(seconds);
    });
}

} // namespace Engine
