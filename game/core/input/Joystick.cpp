#include "game/core/input/Joystick.h"

#include "engine/content/Fields.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/PointerEvent.h"
#include "engine/ui/Rect.h"

namespace Tovak {

namespace {

const Engine::RegisterComponent<Joystick> registration("Joystick");

constexpr float KnobReach = 0.6f; // of the plate's radius

Engine::Vec2 AtMostOneLong(Engine::Vec2 v)
{
    const float length = glm::length(v);
    return length > 1 ? v / length : v;
}

} // namespace

Engine::Vec2 Joystick::Axes() const
{
    if (isHeld || !takesKeys || !IsActiveAndEnabled())
        return axes;
    return AtMostOneLong(GetWorld().System<Engine::Input>().Axes());
}

void Joystick::Press(const Engine::PointerEvent& event)
{
    Drag(event);
}

void Joystick::Drag(const Engine::PointerEvent& event)
{
    isHeld = true; // again, when it was released under the finger
    const Engine::Area plate = Find<Engine::Rect>()->ScreenArea();
    const Engine::Vec2 radius = plate.Size() * 0.5f;
    if (radius.x > 0 && radius.y > 0)
        axes = AtMostOneLong((event.position - plate.Center()) / radius);
}

void Joystick::Release()
{
    isHeld = false;
    axes = {};
    ShowKnob();
}

void Joystick::SetTransparency(float alpha)
{
    transparency = alpha;
    ShowTransparency();
}

void Joystick::ShowTransparency()
{
    const bool fades = !isHeld && GetWorld().System<Engine::Input>().IsDesktop();
    if (auto* group = Find<Engine::CanvasGroup>())
        group->SetAlpha(fades ? std::min(transparency, transparencyWithKeys) : transparency);
}

bool Joystick::Takes(Engine::Vec2 pixel) const
{
    const auto& input = GetWorld().System<Engine::Input>();
    return !input.IsMouse() || (!input.HasKeys() && Find<Engine::Rect>()->Contains(pixel));
}

void Joystick::Lead(Engine::Vec2 towards)
{
    led = towards;
    ShowKnob();
}

Engine::Vec3 Joystick::KnobPlace() const
{
    return knob->Position();
}

void Joystick::OnUpdate()
{
    ShowKnob();
    ShowTransparency();
}

void Joystick::ShowKnob()
{
    const Engine::Vec2 shown = Axes() == Engine::Vec2(0) ? led : Axes();
    if (knob)
        knob->SetAnchoredPosition(shown * Find<Engine::Rect>()->Size() * 0.5f * KnobReach);
}

void Joystick::Describe(Engine::Fields& f)
{
    f("knob", knob)("takesKeys", takesKeys)("transparencyWithKeys", transparencyWithKeys);
}

} // namespace Tovak
