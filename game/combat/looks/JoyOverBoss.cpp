/*
 * Waits for the event of the boss's killing blow, then plays feedbacks and may set off an
 * animation. It is subscribed only while enabled, and the handler leaves the waiting to a routine.
 */
#include "engine/animation/Animator.h"
#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/scene/Component.h"
#include "game/core/IEventAggregator.h"
#include "game/core/ISubscriber.h"
#include "game/core/ServiceProvider.h"
#include "game/core/events/CombatEvents.h"

using namespace Engine;

namespace Tovak {

namespace {

// Shows how glad somebody is that the boss has fallen.
class JoyOverBoss : public Component, public ISubscriber<OnBossKillingBlowLandedArgs>
{
public:
    void Describe(Fields& f) override { f("feedbacks", feedbacks)("delay", delay)("trigger", trigger); }

    void OnEnabled() override { Service<IEventAggregator>().Subscribe<OnBossKillingBlowLandedArgs>(this); }

    void OnDisabled() override
    {
        // Looked up with FindService and checked for null, so that switching off also works when
        // the aggregator is no longer there.
        if (auto* events = ServiceProvider::FindService<IEventAggregator>())
            events->Unsubscribe<OnBossKillingBlowLandedArgs>(this);
    }

    // Returns without waiting out the delay, so whoever raised the event isn't held up.
    void Handler(const void*, const OnBossKillingBlowLandedArgs&) override { StartRoutine(Rejoice()); }

private:
    Routine Rejoice()
    {
        co_await Seconds(delay);
        feedbacks->Play();
        // Searched for after the delay, so it finds the animator that is there by then.
        if (auto* animator = FindInChildren<Animator>(); animator && !trigger.empty())
            animator->SetTrigger(trigger);
    }

    Ref<FeedbackSequence> feedbacks;
    float delay = 1;     // seconds, for the boss's fall
    std::string trigger; // of the animator; may be empty
};

const RegisterComponent<JoyOverBoss> registration("JoyOverBoss");

} // namespace

} // namespace Tovak
