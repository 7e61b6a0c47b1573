/*
 * Enabling the object plays its feedback sequence from the starting look. OnEnabled finds the
 * sequence if none was assigned, applies starting scales and alphas at once, and leaves the
 * playing to a routine that resumes one frame later. The instant part is needed because that
 * routine does not start the sequence before the next frame.
 */
#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/feedback/FeedbackSteps.h"
#include "engine/feedback/FeedbackTargets.h"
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
    void ShowStart() const;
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
    if (!feedbacks)
        feedbacks = Find<FeedbackSequence>();
    if (feedbacks)
        ShowStart();
    StartRoutine(Play());
}

// Else what grows or appears is seen at its full size for one picture.
void AutoPlayFeedbacks::ShowStart() const
{
    // A step without its own target acts on the object that holds the sequence.
    const auto targetOf = [this](const FeedbackStep& step) -> SceneObject& {
        return step.target ? *step.target : feedbacks->Object();
    };
    // Delayed steps leave their targets alone until their turn, and a relative step has no
    // absolute scale to start from.
    for (const ScaleFeedback* step : feedbacks->All<ScaleFeedback>())
        if (step->active && !step->relative && step->delay <= 0)
            targetOf(*step).SetLocalScale(step->from);
    for (const AlphaFeedback* step : feedbacks->All<AlphaFeedback>())
        if (auto* faded = targetOf(*step).Find<Fadable>(); faded && step->active && step->delay <= 0)
            faded->SetAlpha(step->from);
}

Routine AutoPlayFeedbacks::Play()
{
    co_await NextFrame();
    Utils::PlayInRealTime(feedbacks);
}

} // namespace Tovak
