#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/PointerEvent.h"

namespace Engine {

class Graphic;

enum class ControlState
{
    Normal,
    Highlighted, // the mouse is over it
    Pressed,
    Selected, // it gets what is typed
    Disabled
};

// The colour that a control's graphic is multiplied with in each state.
struct ColorBlock
{
    Color normal{1, 1, 1, 1};
    Color highlighted{1.08f, 1.08f, 1.08f, 1};
    Color pressed{0.82f, 0.82f, 0.82f, 1};
    Color selected{1, 1, 1, 1};
    Color disabled{0.62f, 0.62f, 0.66f, 0.75f};
    void Describe(Fields& fields);
    bool operator==(const ColorBlock&) const = default;
};

// Anything that reacts to fingers and can be locked. Override OnStateChanged to show states your own
// way; it also runs when a canvas group above changes and on enabling.
class Control : public Component, public PointerDownHandler, public PointerUpHandler
{
public:
    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;

    bool IsInteractableSelf() const { return interactable_; }
    // Its own flag and every canvas group above it.
    bool IsInteractable() const;
    void SetInteractable(bool interactable);

    const ColorBlock& Colors() const { return colors_; }
    void SetColors(const ColorBlock& colors);
    Graphic* TargetGraphic() const; // the first one on its own object unless content names another
    ControlState State() const { return state_; }

    void SetHighlighted(bool highlighted);
    void SetSelected(bool selected);
    void UpdateState();

protected:
    virtual void OnStateChanged(ControlState state); // colours the graphic

private:
    ColorBlock colors_;
    Ref<Graphic> target_;
    ControlState state_ = ControlState::Normal;
    bool interactable_ = true;
    bool pressed_ = false, highlighted_ = false, selected_ = false;
};

} // namespace Engine
