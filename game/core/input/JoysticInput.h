#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "engine/ui/PointerEvent.h"
#include "game/core/ISubscriber.h"
#include "game/core/events/MapEvents.h"

namespace Tovak {

class Joystick;

// The movement stick, with the area that it takes touches from: it comes to the finger. A flick is
// a dash; a tap, and holding still, attack.
class JoysticInput : public Engine::Component,
                     public Engine::PointerDownHandler,
                     public Engine::DragHandler,
                     public Engine::PointerUpHandler,
                     public Engine::TapFilter,
                     public ISubscriber<OnSubMapExit>,
                     public ISubscriber<OnMapStarPlayEventArgs>
{
public:
    Engine::Ref<Joystick> joystick;
    // Seconds
    float pointerDownDelay = 0.2f;
    float noMovementMinThresshold = 0.05f;
    float prevPosUpdateRate = 0.1f, prevPosNoMoveUpdateRate = 0.15f;
    // In axes, where 1 is the stick's edge
    float dragInputMagnitudeThresshold = 0.1f;
    float minDeltaMangitude = 0.5f;
    float transparencyActive = 1, transparencyInactive = 0.5f;

    void OnCreated() override;
    void OnEnabled() override;
    void OnStart() override;
    void OnLateUpdate() override;
    void OnDisabled() override;
    void Describe(Engine::Fields& fields) override;

    void OnPointerDown(Engine::PointerEvent& event) override;
    void OnDrag(Engine::PointerEvent& event) override;
    void OnPointerUp(Engine::PointerEvent& event) override;
    bool TakesTap(Engine::Vec2 pixel) const override;
    // Between two sub-maps the stick is dead.
    void Handler(const void* sender, const OnSubMapExit& e) override;
    void Handler(const void* sender, const OnMapStarPlayEventArgs& e) override;

    // Both last one frame.
    bool IsAttack() const { return isAttack; }
    bool IsDash() const { return isDash; }
    Engine::Vec3 DashVector() const { return dashVector; }
    Engine::Vec3 InputVector() const;
    float Horizontal() const;
    float Vertical() const;
    Engine::Event<Engine::Vec3> OnDash;

private:
    Engine::Vec3 Axes() const;
    void SamplePosition(float seconds);
    void Dash(Engine::Vec3 direction);
    void DashByKey();
    void ComeToRest();

    std::optional<Engine::Vec2> restingPosition; // known once it started
    std::shared_ptr<Engine::PointerEvent> data;
    Engine::Vec3 prevInputPosition{0}; // where the stick was a moment ago
    Engine::Vec3 dashVector{0};
    Engine::Vec3 keyDirection{0};
    float timer = 0; // held without a drag
    double pointerDownTimeStamp = 0;
    float prevPosUpdateTimer = 0, prevPosUpdateTimer1 = 0;
    bool isAttack = false, isDash = false;
    bool pointerDown = false, isDrag = false, isBlock = false;
};

} // namespace Tovak
