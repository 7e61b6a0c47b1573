/*
 * Plays a gate's opening when the fighting lesson announces that it is about to finish. The
 * component subscribes at its start and does nothing until that event comes. It lives wholly in an
 * unnamed namespace, so the rest of the program reaches it by its registered name and by the
 * event, not by its type.
 */
#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "game/core/IEventAggregator.h"
#include "game/core/ISubscriber.h"
#include "game/core/ServiceProvider.h"
#include "game/core/events/TutorialEvents.h"

namespace Tovak {

namespace {

// Shut until the fighting lesson is over; then the hero walks through.
class TrainingGate : public Engine::Component, public ISubscriber<OnCombatTutorialAboutToFinishedEventArgs>
{
public:
    void Describe(Engine::Fields& f) override { f("opening", opening); }
    void OnStart() override
    {
        Service<IEventAggregator>().Subscribe<OnCombatTutorialAboutToFinishedEventArgs>(this);
    }
    void Handler(const void*, const OnCombatTutorialAboutToFinishedEventArgs&) override { opening->Play(); }

private:
    Engine::Ref<Engine::FeedbackSequence> opening;
};

const Engine::RegisterComponent<TrainingGate> registration("TrainingGate");

} // namespace

} // namespace Tovak
