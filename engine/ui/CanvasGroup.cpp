#include "engine/ui/CanvasGroup.h"

#include "engine/content/Fields.h"
#include "engine/ui/Control.h"

namespace Engine {

namespace {
const RegisterComponent<CanvasGroup> registration("CanvasGroup");
}

void CanvasGroup::Describe(Fields& fields)
{
    fields("alpha", alpha_)("interactable", interactable_)("blocksTaps", blocksTaps_);
}

void CanvasGroup::OnEnabled()
{
    if (!interactable_)
        TellControls();
}

void CanvasGroup::OnDisabled()
{
    if (!interactable_)
        TellControls();
}

void CanvasGroup::SetInteractable(bool interactable)
{
    if (std::exchange(interactable_, interactable) != interactable)
        TellControls();
}

void CanvasGroup::TellControls()
{
    for (Control* control : Object().FindAllInChildren<Control>(false))
        if (control->IsActiveAndEnabled())
            control->UpdateState();
}

bool CanvasGroup::AllowInteraction(const SceneObject& object)
{
    for (const SceneObject* above = &object; above; above = above->Parent())
        if (const CanvasGroup* group = above->Find<CanvasGroup>())
            if (group->IsEnabled() && !group->interactable_)
                return false;
    return true;
}

} // namespace Engine
