#pragma once

#include "engine/feedback/FeedbackTargets.h"
#include "engine/scene/Component.h"

namespace Engine {

// Fades, locks or opens to taps everything below its object at once.
class CanvasGroup final : public Component, public Fadable
{
public:
    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;

    // Multiplies down the tree. At 0 the widgets still take taps.
    float Alpha() const override { return alpha_; }
    void SetAlpha(float alpha) override { alpha_ = alpha; }
    // Locked controls ignore taps but still keep them from what lies behind.
    bool IsInteractable() const { return interactable_; }
    void SetInteractable(bool interactable);
    bool BlocksTaps() const { return blocksTaps_; }
    void SetBlocksTaps(bool blocks) { blocksTaps_ = blocks; }

    // Whether every group at and above the object allows it.
    static bool AllowInteraction(const SceneObject& object);

private:
    void TellControls();

    float alpha_ = 1;
    bool interactable_ = true;
    bool blocksTaps_ = true;
};

} // namespace Engine
