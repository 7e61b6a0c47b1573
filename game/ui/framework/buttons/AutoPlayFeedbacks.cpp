#include "game/ui/framework/buttons/AutoPlayFeedbacks.h"

#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "game/ui/framework/Utils.h"

namespace Tovak {

using namespace Engine;

namespace {
const RegisterComponent<AutoPlayFeedbacks> registration("AutoPlayFeedbacks");
}

void AutoPlayFeedbacks::Describe(Fields& fields)
{
    fields("feedbacks", feedbacks);
}

void AutoPlayFeedbacks::OnEnabled()
{
    StartRoutine(Play());
}

Routine AutoPlayFeedbacks::Play()
{
    co_await NextFrame();
    if (!feedbacks)
        feedbacks = Find<FeedbackSequence>();
    Utils::PlayInRealTime(feedbacks);
}

} // namespace Tovak
