#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/scene/Component.h"
#include "game/ui/framework/Utils.h"

namespace Tovak {

using namespace Engine;

namespace {

// Plays a sequence whenever its object is shown.
class AutoPlayFeedbacks : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnEnabled() override;

private:
    Engine::Routine Play();
    Engine::Ref<Engine::FeedbackSequence> feedbacks;
};

const RegisterComponent<AutoPlayFeedbacks> registration("AutoPlayFeedbacks");

} // namespace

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
