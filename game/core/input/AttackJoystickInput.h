#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "engine/ui/PointerEvent.h"
#include "game/core/ISubscriber.h"
#include "game/core/events/MapEvents.h"
#include "game/core/input/InputData.h"

namespace Tovak {

class Joystick;

// The aim stick, with the area that it takes touches from: letting go attacks. Aiming and coming
// back to the middle changes one's mind.
class AttackJoystickInput : public Engine::Component,
                            public Engine::PointerDownHandler,
                            public Engine::DragHandler,
                            public Engine::PointerUpHandler,
                            public Engine::TapFilter,
                            public ISubscriber<OnSubMapExit>
{
public:
    Engine::Ref<Joystick> joystick;
    float minInputThreashold = 0.2f; // the middle's radius, in axes
    float transparencyActive = 1, transparencyInactive = 0.5f;
    bool fixedPosition = false; // else the stick comes to the finger

    void OnEnabled() override;
    void OnStart() override;
    void OnUpdate() override;
    void OnDisabled() override;
    void Describe(Engine::Fields& fields) override;

    void OnPointerDown(Engine::PointerEvent& event) override;
    void OnDrag(Engine::PointerEvent& event) override;
    void OnPointerUp(Engine::PointerEvent& event) override;
    bool TakesTap(Engine::Vec2 pixel) const override;
    void Handler(const void* sender, const OnSubMapExit& e) override;

    Engine::Event<const AttackInputArgs&> OnAttack;
    Engine::Event<const AttackInputArgs&> OnHoldDownAttackButton; // each frame

private:
    Engine::Routine TakeTheSticksPlace();
    bool CacheDirection(); // whether it points anywhere
    void ComeToRest();

    AttackInputArgs attackInputArgsCached;
    std::optional<Engine::Vec2> restingPosition; // known once it started
    bool isHoldDown = false;
    bool canCancel = false; // has been out of the middle
};

} // namespace Tovak
