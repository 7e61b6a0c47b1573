#include "engine/ui/Control.h"

#include "engine/content/Fields.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Graphic.h"

namespace Engine {

namespace {
const RegisterComponent<Button> registration("Button");
}

const Color& ColorBlock::Of(ControlState state) const
{
    switch (state) {
    case ControlState::Highlighted:
        return highlighted;
    case ControlState::Pressed:
        return pressed;
    case ControlState::Selected:
        return selected;
    case ControlState::Disabled:
        return disabled;
    default:
        return normal;
    }
}

void ColorBlock::Describe(Fields& fields)
{
    fields("normal", normal)("highlighted", highlighted)("pressed", pressed);
    fields("selected", selected)("disabled", disabled);
}

void Control::Describe(Fields& fields)
{
    fields("interactable", interactable_)("target", target_)("colors", colors_);
}

void Control::OnEnabled()
{
    state_ = CurrentState();
    OnStateChanged(state_);
}

void Control::OnDisabled()
{
    pressed_ = highlighted_ = selected_ = false;
}

void Control::OnTreeChanged(SceneObject*, bool)
{
    if (IsActiveAndEnabled())
        UpdateState();
}

void Control::OnPointerDown(PointerEvent&)
{
    pressed_ = true;
    UpdateState();
}

void Control::OnPointerUp(PointerEvent&)
{
    pressed_ = false;
    UpdateState();
}

bool Control::IsInteractable() const
{
    return interactable_ && CanvasGroup::AllowInteraction(Object());
}

void Control::SetInteractable(bool interactable)
{
    interactable_ = interactable;
    if (IsActiveAndEnabled())
        UpdateState();
    ShowStateColor();
}

void Control::SetColors(const ColorBlock& colors)
{
    colors_ = colors;
    ShowStateColor();
}

// A group locks its controls for the moment of a transition: to grey them for that would flicker.
void Control::ShowStateColor()
{
    const bool isLockedByGroup = state_ == ControlState::Disabled && interactable_;
    if (Graphic* graphic = TargetGraphic())
        graphic->SetStateColor(colors_.Of(isLockedByGroup ? ControlState::Normal : state_));
}

Graphic* Control::TargetGraphic() const
{
    return target_ ? target_.Get() : Find<Graphic>();
}

void Control::SetHighlighted(bool highlighted)
{
    highlighted_ = highlighted;
    UpdateState();
}

void Control::SetSelected(bool selected)
{
    selected_ = selected;
    UpdateState();
}

ControlState Control::CurrentState() const
{
    if (!IsInteractable())
        return ControlState::Disabled;
    if (pressed_)
        return ControlState::Pressed;
    if (selected_)
        return ControlState::Selected;
    return highlighted_ ? ControlState::Highlighted : ControlState::Normal;
}

void Control::UpdateState()
{
    const ControlState state = CurrentState();
    if (std::exchange(state_, state) != state)
        OnStateChanged(state);
}

void Control::OnStateChanged(ControlState)
{
    ShowStateColor();
}

void Button::OnPointerClick(PointerEvent&)
{
    if (IsActiveAndEnabled() && IsInteractable())
        Clicked();
}

} // namespace Engine
