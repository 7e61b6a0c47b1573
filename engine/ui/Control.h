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

// What a control's graphic is multiplied with in each state.
struct ColorBlock
{
    Color normal{1, 1, 1, 1};
    Color highlighted{1.16f, 1.16f, 1.16f, 1};
    Color pressed{0.8f, 0.8f, 0.84f, 1};
    Color selected{1, 1, 1, 1};
    Color disabled{0.7f, 0.7f, 0.74f, 0.6f};

    const Color& Of(ControlState state) const;
    void Describe(Fields& fields);
    bool operator==(const ColorBlock&) const = default;
};

// Anything that reacts to fingers and can be locked.
class Control : public Component, public PointerDownHandler, public PointerUpHandler
{
public:
    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnTreeChanged(SceneObject* parentBefore, bool keptWorldPose) override;
    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;

    // The own flag alone, and together with every canvas group above.
    bool IsInteractableSelf() const { return interactable_; }
    bool IsInteractable() const;
    void SetInteractable(bool interactable);

    const ColorBlock& Colors() const { return colors_; }
    void SetColors(const ColorBlock& colors);
    Graphic* TargetGraphic() const; // the one on its own object unless content names another

    ControlState State() const { return state_; }
    void SetHighlighted(bool highlighted);
    void SetSelected(bool selected);
    void UpdateState();

protected:
    // Colours the graphic. Runs on every change of state, also by a canvas group above, and on enabling.
    virtual void OnStateChanged(ControlState state);

private:
    ControlState CurrentState() const;
    void ShowStateColor();

    ColorBlock colors_;
    Ref<Graphic> target_;
    ControlState state_ = ControlState::Normal;
    bool interactable_ = true;
    bool pressed_ = false, highlighted_ = false, selected_ = false;
};

} // namespace Engine
