#include "game/campaign/companion/DizCannonState.h"

#include "engine/animation/Animator.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/feedback/FeedbackSteps.h"
#include "engine/navigation/NavAgent.h"
#include "engine/visual/Particles.h"
#include "game/campaign/companion/DizMovementController.h"
#include "game/campaign/markers/Cannon.h"
#include "game/campaign/markers/CannonPoint.h"
#include "game/campaign/units/CannonFlight.h"
#include "game/core/IEventAggregator.h"
#include "game/core/ITracker.h"
#include "game/core/ServiceProvider.h"

using namespace Engine;

namespace Tovak {

DizCannonState::DizCannonState(Component& host, DizMovementController& mover, Effects effects)
    : host(host), mover(mover), agent(host.Find<NavAgent>()), animator(host.FindInChildren<Animator>()),
      effects(std::move(effects))
{
    Service<IEventAggregator>().Subscribe<OnDizAndDazuStartedFlyingEventArgs>(this);
}

void DizCannonState::Dispose()
{
    suckInRoutine.Stop();
    flyRoutine.Stop();
    Service<IEventAggregator>().Unsubscribe<OnDizAndDazuStartedFlyingEventArgs>(this);
}

void DizCannonState::OnEnter()
{
    isActive = true;
    suckInRoutine.Stop();
    suckInRoutine = host->StartRoutine(BeSuckedIn());
}

void DizCannonState::OnExit()
{
    isActive = false;
    suckInRoutine.Stop(); // the map may be left in the middle of the ride
    flyRoutine.Stop();
    mover->Activate(true);
    agent->SetEnabled(true);
}

void DizCannonState::Handler(const void*, const OnDizAndDazuStartedFlyingEventArgs&)
{
    if (!isActive)
        return;
    flyRoutine.Stop();
    flyRoutine = host->StartRoutine(Fly());
}

Routine DizCannonState::BeSuckedIn()
{
    const Ref<Cannon> cannon = Service<ITracker<Cannon>>().GetFirst();
    co_await Seconds(cannon->CannonOpenDuration() + 0.5f);
    mover->Activate(false);
    agent->SetEnabled(false);
    animator->SetTrigger("SuckIn");
    if (auto* move = effects.shrink->First<PositionFeedback>())
        move->destination = cannon->SuckInTargetPoint();
    effects.shrink->Play();
    Service<IEventAggregator>().Invoke(this, OnDizOrDazuSuckedInEventArgs{true});
}

Routine DizCannonState::Fly()
{
    const Ref<Cannon> cannon = Service<ITracker<Cannon>>().GetFirst();
    const Vec3 landingPoint = Service<ITracker<CannonPoint>>().GetFirst()->DizLandingPoint().Position();
    co_await Seconds(cannon->CannonOpenDuration() + cannon->CannonAimDuration() +
                     cannon->CannonCloseDelayDuration() + 0.1f);
    effects.grow->Play();
    animator->SetBool("Roll", true);
    co_await FlyFromCannon(host->Object(), cannon, landingPoint);
    animator->SetBool("Roll", false);
    animator->SetTrigger("Landing");
    effects.landing->Restart();
    Service<IEventAggregator>().Invoke(this, OnDizOrDazuLandedEventArgs{true});
}

} // namespace Tovak
