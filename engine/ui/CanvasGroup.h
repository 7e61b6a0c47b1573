#pragma once

#include "engine/scene/Component.h"

namespace Engine {

// Fades, locks or lets taps through everything below its object at once.
class CanvasGroup final : public Component
{
public:
    void Describe(Fields& fields) override;

    // Multiplies down the tree. At 0 the widgets still take taps.
    float Alpha() const { return alpha_; }
    void SetAlpha(float alpha) { alpha_ = alpha; }
    // Locked controls ignore taps but still keep them from what lies behind.
    bool IsInteractable() const { return interactable_; }
    void SetInteractable(bool interactable);
    bool BlocksTaps() const { return blocksTaps_; }
    void SetBlocksTaps(bool blocks) { blocksTaps_ = blocks; }

    // The own group and all those above allow it.
    static bool AllowInteraction(const SceneObject& object);

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void TellControls();
    float alpha_ = 1;
    bool interactable_ = true;
    bool blocksTaps_ = true;
};

} // namespace Engine
