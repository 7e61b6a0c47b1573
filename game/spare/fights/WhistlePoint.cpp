/*
 * Marks a spot for as long as its object is active. Enabling restarts the particles, enters it in
 * the tracking of its base and subscribes to two events, and either event switches the object off.
 */
#include "game/spare/fights/WhistlePoint.h"

#include "engine/visual/Particles.h"
#include "game/core/IEventAggregator.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<WhistlePoint> registration("WhistlePoint");
}

void WhistlePoint::OnEnabled()
{
    // Looked up once and then kept, as the object can be enabled many times.
    if (!particles)
        particles = Find<Engine::Particles>();
    if (particles)
        particles->Restart();
    // The base does its own tracking in these two methods, so both overrides must call it.
    TrackedWhileEnabled::OnEnabled();
    auto& events = Service<IEventAggregator>();
    events.Subscribe<OnSubMapExit>(this);
    events.Subscribe<OnDazuDeathEventArgs>(this);
}

void WhistlePoint::OnDisabled()
{
    TrackedWhileEnabled::OnDisabled();
    // On shutdown the aggregator may be gone before this object.
    if (auto* events = ServiceProvider::FindService<IEventAggregator>()) {
        events->Unsubscribe<OnSubMapExit>(this);
        events->Unsubscribe<OnDazuDeathEventArgs>(this);
    }
}

void WhistlePoint::Handler(const void*, const OnSubMapExit&)
{
    Object().SetActive(false);
}

void WhistlePoint::Handler(const void*, const OnDazuDeathEventArgs&)
{
    Object().SetActive(false);
}

} // namespace Tovak
