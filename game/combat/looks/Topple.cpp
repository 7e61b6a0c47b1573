#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/scene/Component.h"
#include "game/combat/IAttackable.h"
#include "game/core/IEventAggregator.h"
#include "game/core/ISubscriber.h"
#include "game/core/ServiceProvider.h"
#include "game/core/events/ApplicationEvents.h"

using namespace Engine;

namespace Tovak {

namespace {

// Lets who has no health left fall over, and get up with his next life, or before he is seen elsewhere.
// The game stands meanwhile: both sequences are played in real time.
class Topple : public Component, public ISubscriber<OnStartLoadSequenceEventArgs>
{
public:
    void Describe(Fields& f) override { f("fall", fall)("rise", rise)("revival", revival); }

    void OnEnabled() override { Service<IEventAggregator>().Subscribe<OnStartLoadSequenceEventArgs>(this); }

    void OnDisabled() override
    {
        if (auto* events = ServiceProvider::FindService<IEventAggregator>())
            events->Unsubscribe<OnStartLoadSequenceEventArgs>(this);
    }

    void OnUpdate() override
    {
        const bool isDead = Find<IAttackable>()->IsDead();
        if (std::exchange(wasDead, isDead) == isDead)
            return;
        if (isDead) {
            rise->Stop();
            fall->Play();
            lies = true;
        } else if (lies) {
            GetUp();
            revival->Play();
        }
    }

    void Handler(const void*, const OnStartLoadSequenceEventArgs&) override { GetUp(); }

private:
    void GetUp()
    {
        if (!std::exchange(lies, false))
            return;
        fall->Stop();
        rise->Play();
    }

    Ref<FeedbackSequence> fall, rise;
    Ref<FeedbackSequence> revival; // besides, with his next life
    bool wasDead = false, lies = false;
};

const RegisterComponent<Topple> registration("Topple");

} // namespace

} // namespace Tovak
