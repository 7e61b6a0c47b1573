/*
 * Taps, drags and the setters all lead to SetValue, which fits the value to the bounds and raises
 * Changed if the result differs from before. Show turns the normalized value into anchors of the
 * fill and the handle, so both follow the track when it is resized.
 */
#include "engine/ui/Slider.h"

#include "engine/content/Fields.h"
#include "engine/ui/Rect.h"

#include <cmath>

namespace Engine {

namespace {
const RegisterComponent<Slider> registration("Slider");
}

void Slider::Describe(Fields& fields)
{
    Control::Describe(fields);
    fields("min", min_)("max", max_)("value", value_)("wholeNumbers", whole_)("vertical", vertical_);
    fields("fill", fill_)("handle", handle_);
}

void Slider::OnCreated()
{
    value_ = Fitting(value_);
    Show();
}

void Slider::OnPointerDown(PointerEvent& event)
{
    Control::OnPointerDown(event);
    if (!IsSwitch())
        Follow(event);
    else if (IsInteractable())
        SetValue(value_ > min_ ? min_ : max_);
}

void Slider::OnDrag(PointerEvent& event)
{
    // A switch turns over on the press alone; following the finger afterwards could undo it.
    if (!IsSwitch())
        Follow(event);
}

void Slider::Follow(const PointerEvent& event)
{
    if (!IsInteractable())
        return;
    const Rect* track = handle_ ? handle_->ParentRect() : fill_ ? fill_->ParentRect() : Find<Rect>();
    const Area area = track->LocalArea();
    const Vec2 place(track->GetTransform().ToLocal(Vec3(event.position, track->Position().z)));
    const int axis = vertical_ ? 1 : 0;
    // A finger 30 along a track of 120, with bounds 0 and 10, gives 2.5. A track without length is
    // skipped, as it would divide by zero.
    if (area.Size()[axis] > 0)
        SetValue(min_ + Clamp01((place - area.min)[axis] / area.Size()[axis]) * (max_ - min_));
}

void Slider::SetMin(float min)
{
    min_ = min;
    SetValue(value_);
    // The shown part changes even where the value stays: 5 of 0 to 10 is half, 5 of 0 to 20 a
    // quarter.
    Show();
}

void Slider::SetMax(float max)
{
    max_ = max;
    SetValue(value_);
    Show();
}

void Slider::SetWholeNumbers(bool whole)
{
    whole_ = whole;
    SetValue(value_);
}

float Slider::Fitting(float value) const
{
    value = std::max(min_, std::min(value, max_));
    // In the default rounding mode halves go to the even number: 2.5 becomes 2, 3.5 becomes 4.
    return whole_ ? std::nearbyint(value) : value;
}

void Slider::SetValue(float value)
{
    const float before = value_;
    SetValueWithoutNotify(value);
    if (value_ != before)
        Changed(value_);
}

void Slider::SetValueWithoutNotify(float value)
{
    if (std::exchange(value_, Fitting(value)) != value_)
        Show();
}

float Slider::NormalizedValue() const
{
    return max_ > min_ ? Clamp01((value_ - min_) / (max_ - min_)) : 0;
}

void Slider::Show()
{
    const int axis = vertical_ ? 1 : 0;
    const float part = NormalizedValue();
    if (fill_) {
        Vec2 end(1);
        end[axis] = part;
        fill_->SetAnchors(Vec2(0), end);
    }
    if (handle_) {
        // Only the anchors along the track change; those across it stay as they were laid out.
        Vec2 low = handle_->AnchorMin(), high = handle_->AnchorMax();
        low[axis] = high[axis] = part;
        handle_->SetAnchors(low, high);
    }
}

} // namespace Engine
