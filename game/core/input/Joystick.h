#pragma once

#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace Engine {
class PointerEvent;
class Rect;
} // namespace Engine

namespace Tovak {

// A stick on the screen: a plate, and a knob on it that follows the finger. Others decide which
// touches it gets.
class Joystick : public Engine::Component
{
public:
    bool takesKeys = false;             // WASD and the arrows move it while no finger does
    float transparencyWithKeys = 0.06f; // where keys do its work, enemies are seen behind it

    float Horizontal() const { return Axes().x; } // -1 to 1
    float Vertical() const { return Axes().y; }
    Engine::Vec2 Axes() const; // at most 1 long

    void Press(const Engine::PointerEvent& event);
    void Drag(const Engine::PointerEvent& event);
    void Release();
    void SetTransparency(float alpha);
    // A finger is taken all around the stick, a mouse on the plate only, and not from who has keys.
    bool Takes(Engine::Vec2 pixel) const;
    void Lead(Engine::Vec2 towards); // shows the knob there while nobody moves it
    Engine::Vec3 KnobPlace() const;  // in pixels

    void OnDisabled() override { Release(); }
    void OnUpdate() override;
    void Describe(Engine::Fields& fields) override;

private:
    void ShowKnob();
    void ShowTransparency();

    Engine::Ref<Engine::Rect> knob;
    Engine::Vec2 axes{0}, led{0};
    float transparency = 1;
    bool isHeld = false;
};

} // namespace Tovak
