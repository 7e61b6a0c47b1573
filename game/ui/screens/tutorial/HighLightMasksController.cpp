/*
 * Swaps the set of highlighted objects, using this object's children as the record of what is
 * lifted.
 */
#include "game/ui/screens/tutorial/HighLightMasksController.h"

#include "game/ui/framework/layout/HighLightableObject.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<HighLightMasksController> registration("HighLightMasksController");
}

void HighLightMasksController::Enable(const std::vector<HighLightableObject*>& highLightObjects)
{
    // Clears the earlier set first, so the new one replaces it. The list may be empty, which just
    // clears, but its pointers must not be null.
    Disable();
    for (HighLightableObject* object : highLightObjects)
        object->HighLight(Object());
}

void HighLightMasksController::Disable()
{
    for (HighLightableObject* object : Object().FindAllInChildren<HighLightableObject>())
        object->Unhighlight();
}

} // namespace Tovak
