#pragma once

#include "engine/scene/Component.h"

namespace Engine {

class Rect;

// A bar that runs to its new value; a second, paler one may follow it with a delay.
class ProgressBar final : public Component
{
public:
    void Describe(Fields& fields) override;
    void OnCreated() override;
    void OnUpdate() override;
    void OnDisabled() override;

    // Animated, in real time. With equal bounds the bar is empty.
    void UpdateBar(float value, float min, float max);
    void UpdateBar01(float part);
    // At once.
    void SetBar(float value, float min, float max);
    void SetBar01(float part);
    float Target() const { return target_; }
    float Shown() const { return shown_; }

private:
    void Show();
    Ref<Rect> fill_, delayed_;
    float target_ = 1, shown_ = 1, late_ = 1;
    float seconds_ = 0.25f; // for the whole way
    float delay_ = 0.35f, waited_ = 0;
};

} // namespace Engine
