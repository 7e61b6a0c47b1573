#include "engine/feedback/FeedbackSystem.h"

#include "engine/feedback/FeedbackSequence.h"

namespace Engine {

void FeedbackSystem::Animate(float /*seconds*/)
{
    playing_.Run([](Component& component) { static_cast<FeedbackSequence&>(component).Advance(); });
}

} // namespace Engine
