#pragma once

#include "engine/scene/Event.h"
#include "engine/ui/Control.h"

namespace Engine {

class Rect;

// A value between two bounds, shown by a fill and a handle and moved by a finger. With two whole
// numbers it is a switch, which each tap turns over. Without being interactable it serves as a bar.
class Slider final : public Control, public DragHandler
{
public:
    void Describe(Fields& fields) override;
    void OnCreated() override;
    void OnPointerDown(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;

    float Min() const { return min_; }
    float Max() const { return max_; }
    float Value() const { return value_; }
    // The value stays between the bounds; Changed is raised only when it really changes.
    void SetMin(float min);
    void SetMax(float max);
    void SetValue(float value);
    void SetValueWithoutNotify(float value);
    bool HasWholeNumbers() const { return whole_; }
    void SetWholeNumbers(bool whole);
    float NormalizedValue() const; // 0 when both bounds are equal

    Event<float> Changed;

private:
    bool IsSwitch() const { return whole_ && max_ - min_ == 1; }
    float Fitting(float value) const;
    void Show();
    void Follow(const PointerEvent& event);

    float min_ = 0, max_ = 1, value_ = 0;
    bool whole_ = false;
    bool vertical_ = false;
    Ref<Rect> fill_, handle_; // their parents are the track
};

} // namespace Engine
