/*
 * Outlines an enemy's model while it winds up for a strike. Once enabled, it listens to the
 * publisher of one animator state: the start shows the outline, plays the feedbacks and sets a
 * timer. The outline goes when the timer runs out or the state is left, whichever comes first.
 */
#include "engine/animation/Animator.h"
#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/visual/Model.h"
#include "game/core/AnimEventPublisher.h"

using namespace Engine;

namespace Tovak {

namespace {

// Lets one see and hear who is about to strike: on the object of the animator and the model.
class AttackWarning : public Component
{
public:
    void Describe(Fields& f) override
    {
        f("state", state)("outline", outline)("share", share)("onWindUpFeedbacks", onWindUpFeedbacks);
    }

    void OnEnabled() override
    {
        model = Find<Model>();
        auto* animator = Find<Animator>();
        if (auto* publisher = animator ? AnimEventPublisher::Find(*animator, state) : nullptr) {
            // Being enabled again would otherwise add a second subscription to each event.
            publisher->OnStart.RemoveAllOf(this);
            publisher->OnExitAction.RemoveAllOf(this);
            publisher->OnStart.Add(this, &AttackWarning::OnWindUp);
            publisher->OnExitAction.Add(this, &AttackWarning::End);
        }
        End();
    }

private:
    void OnWindUp(float length)
    {
        model->SetOutline(outline);
        if (onWindUpFeedbacks)
            onWindUpFeedbacks->Play();
        // A timer left over from the last wind-up would clear the new outline too soon.
        warning.Stop();
        // With a share of 0.5, an attack of 1.2 seconds keeps its outline for 0.6 seconds.
        warning = StartRoutine(EndAfter(length * share));
    }
    Routine EndAfter(float seconds)
    {
        co_await Seconds(seconds);
        End();
    }
    void End() { model->SetOutline({0, 0, 0, 0}); }

    std::string state = "Attack";
    Color outline{1, 0.3f, 0.15f, 1};
    float share = 0.5f; // of the attack's length until it hits
    Ref<FeedbackSequence> onWindUpFeedbacks;
    Ref<Model> model;
    RoutineHandle warning;
};

const RegisterComponent<AttackWarning> registration("AttackWarning");

} // namespace

} // namespace Tovak
