#include "game/core/input/AttackJoystickInput.h"

#include "engine/content/Fields.h"
#include "engine/scene/World.h"
#include "engine/ui/Rect.h"
#include "game/core/IEventAggregator.h"
#include "game/core/ServiceProvider.h"
#include "game/core/input/IInputService.h"
#include "game/core/input/Joystick.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<AttackJoystickInput> registration("AttackJoystickInput");
}

void AttackJoystickInput::OnEnabled()
{
    Service<IInputService>().RegisterAttackJoystick(*this);
    if (fixedPosition)
        StartRoutine(TakeTheSticksPlace());
}

void AttackJoystickInput::OnStart()
{
    Service<IEventAggregator>().Subscribe<OnSubMapExit>(this);
    restingPosition = joystick->Find<Engine::Rect>()->AnchoredPosition();
    joystick->SetTransparency(transparencyInactive);
}

// A stick that stays takes touches on itself only.
Engine::Routine AttackJoystickInput::TakeTheSticksPlace()
{
    co_await Engine::NextFrame();
    auto& area = *Find<Engine::Rect>();
    const auto& stick = *joystick->Find<Engine::Rect>();
    const Engine::Vec3 place = stick.Position();
    const Engine::Vec2 size = stick.Size();
    area.SetAnchors({1, 0}, {1, 0});
    area.SetPivot(Engine::Vec2(0.5f));
    GetTransform().SetPosition(place);
    area.SetSize(size);
    joystick->GetTransform().SetLocalPosition({});
}

bool AttackJoystickInput::TakesTap(Engine::Vec2 pixel) const
{
    return joystick->Takes(pixel);
}

void AttackJoystickInput::OnPointerDown(Engine::PointerEvent& event)
{
    joystick->SetTransparency(transparencyActive);
    if (!fixedPosition)
        joystick->GetTransform().SetPosition({event.position, joystick->GetTransform().Position().z});
    joystick->Press(event);
    isHoldDown = true;
    canCancel = false;
    CacheDirection();
}

void AttackJoystickInput::OnDrag(Engine::PointerEvent& event)
{
    if (!isHoldDown)
        return;
    joystick->Drag(event);
    if (CacheDirection())
        canCancel = true;
}

void AttackJoystickInput::OnPointerUp(Engine::PointerEvent&)
{
    const bool wasHeld = isHoldDown; // else the sub-map ended under the finger
    const bool isOutside = CacheDirection();
    const bool fires = wasHeld && (!canCancel || isOutside);
    isHoldDown = false;
    if (fires)
        OnAttack(attackInputArgsCached);
    ComeToRest();
}

void AttackJoystickInput::OnUpdate()
{
    if (isHoldDown)
        OnHoldDownAttackButton(attackInputArgsCached);
}

bool AttackJoystickInput::CacheDirection()
{
    const Engine::Vec2 axes = joystick->Axes();
    const bool isOutside = glm::dot(axes, axes) > minInputThreashold * minInputThreashold;
    attackInputArgsCached = isOutside ? AttackInputArgs{axes.x, axes.y} : AttackInputArgs{};
    return isOutside;
}

void AttackJoystickInput::ComeToRest()
{
    isHoldDown = canCancel = false;
    if (!joystick)
        return;
    joystick->Release();
    joystick->SetTransparency(transparencyInactive);
    if (!fixedPosition && restingPosition)
        joystick->Find<Engine::Rect>()->SetAnchoredPosition(*restingPosition);
}

void AttackJoystickInput::Handler(const void*, const OnSubMapExit&)
{
    isHoldDown = canCancel = false;
    joystick->Release();
}

void AttackJoystickInput::OnDisabled()
{
    ComeToRest();
    OnHoldDownAttackButton({}); // nobody aims any more
}

void AttackJoystickInput::Describe(Engine::Fields& f)
{
    f("joystick", joystick)("minInputThreashold", minInputThreashold)("fixedPosition", fixedPosition);
    f("transparencyActive", transparencyActive)("transparencyInactive", transparencyInactive);
}

} // namespace Tovak
