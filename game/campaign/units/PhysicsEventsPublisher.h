#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

namespace Tovak {

// Passes on who enters the volumes of its object: a boss's fist, a truck's bumper.
class PhysicsEventsPublisher : public Engine::Component
{
public:
    Engine::Event<Engine::Collider&> OnTriggerEnterEvent, OnTriggerStayEvent, OnTriggerExitEvent;

    void OnTriggerEnter(Engine::Collider& other) override { OnTriggerEnterEvent(other); }
    void OnTriggerStay(Engine::Collider& other) override { OnTriggerStayEvent(other); }
    void OnTriggerExit(Engine::Collider& other) override { OnTriggerExitEvent(other); }
};

} // namespace Tovak
