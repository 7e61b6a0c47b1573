#include "engine/scene/Component.h"
#include "game/core/IEventAggregator.h"
#include "game/core/ServiceProvider.h"
#include "game/core/events/MapEvents.h"

namespace Tovak {

namespace {

// Stands where the companion will: says at once that he has done what the cannon ride asks of him.
class AbsentCompanion : public Engine::Component,
                        public ISubscriber<OnSubMapTransitionStarted>,
                        public ISubscriber<OnDizAndDazuStartedMovingToCannonEventArgs>,
                        public ISubscriber<OnDizAndDazuStartedFlyingEventArgs>
{
public:
    void OnStart() override
    {
        Events().Subscribe<OnSubMapTransitionStarted>(this);
        Events().Subscribe<OnDizAndDazuStartedMovingToCannonEventArgs>(this);
        Events().Subscribe<OnDizAndDazuStartedFlyingEventArgs>(this);
    }
    void Handler(const void*, const OnSubMapTransitionStarted&) override
    {
        Events().Invoke(this, OnDizOrDazuReachedFinishPointEventArgs{true});
    }
    void Handler(const void*, const OnDizAndDazuStartedMovingToCannonEventArgs&) override
    {
        Events().Invoke(this, OnDizOrDazuSuckedInEventArgs{true});
    }
    void Handler(const void*, const OnDizAndDazuStartedFlyingEventArgs&) override
    {
        Events().Invoke(this, OnDizOrDazuLandedEventArgs{true});
    }

private:
    static IEventAggregator& Events() { return ServiceProvider::GetService<IEventAggregator>(); }
};

const Engine::RegisterComponent<AbsentCompanion> registration("AbsentCompanion");

} // namespace

} // namespace Tovak
