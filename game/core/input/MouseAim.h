#pragma once

#include "engine/scene/Component.h"
#include "game/core/ISubscriber.h"
#include "game/core/events/MapEvents.h"
#include "game/core/input/InputData.h"

namespace Tovak {

// Beside the aim stick, for a desktop: holding the right mouse button or F aims from the hero to
// the pointer, letting go attacks.
class MouseAim : public Engine::Component, public ISubscriber<OnSubMapExit>
{
public:
    void OnStart() override;
    void OnUpdate() override;
    void OnDisabled() override { isAiming = false; }
    void Handler(const void*, const OnSubMapExit&) override { isAiming = false; }

private:
    AttackInputArgs Aim() const; // no direction when the pointer is on the hero

    bool isAiming = false;
};

} // namespace Tovak
