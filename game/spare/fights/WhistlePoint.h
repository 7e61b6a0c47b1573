#pragma once

#include "game/campaign/markers/PropPoint.h"
#include "game/campaign/markers/Tracked.h"
#include "game/core/ISubscriber.h"
#include "game/core/events/CombatEvents.h"
#include "game/core/events/MapEvents.h"

namespace Engine {
class Particles;
}

namespace Tovak {

// The place that the hero whistled his dog to, until the sub-map is left or the hero falls.
class WhistlePoint : public TrackedWhileEnabled<WhistlePoint, MovingPropPoint>,
                     public ISubscriber<OnSubMapExit>,
                     public ISubscriber<OnDazuDeathEventArgs>
{
public:
    void OnEnabled() override;
    void OnDisabled() override;
    void Handler(const void* sender, const OnSubMapExit& e) override;
    void Handler(const void* sender, const OnDazuDeathEventArgs& e) override;

private:
    Engine::Ref<Engine::Particles> particles;
};

} // namespace Tovak
