/*
 * Passes the exit from an animator state on to one stored callback, and does nothing while none is
 * set.
 */
#include "game/spare/fights/DizStateBehaviours.h"

#include "engine/content/Fields.h"

namespace Tovak {

namespace {
const Engine::RegisterAsset<AnimationEventPublisher> publisher("AnimationEventPublisher");
const Engine::RegisterAsset<DizStateMachineaBehaviour> behaviour("DizStateMachineaBehaviour");
} // namespace

void TellsOfExit::OnExit(Engine::Animator&)
{
    if (onExit)
        onExit();
}

void TellsOfExit::Describe(Engine::Fields& f)
{
    f("_name", _name);
}

} // namespace Tovak
