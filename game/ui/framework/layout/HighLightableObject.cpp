/*
 * Moves an object under another parent and later back, with an optional replacement turned on in
 * between. HighLight notes the old parent and the place among its children, and Unhighlight
 * restores both.
 */
#include "game/ui/framework/layout/HighLightableObject.h"

#include "engine/content/Fields.h"
#include "engine/log/Log.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<HighLightableObject> registration("HighLightableObject");
}

void HighLightableObject::Describe(Engine::Fields& fields)
{
    fields("replacement", replacement);
}

void HighLightableObject::HighLight(Engine::SceneObject& parent)
{
    // Noted before the move, which changes both. Unhighlight has to come before another HighLight,
    // or the temporary parent would be noted as the original.
    originalParent = Object().Parent();
    siblingIndex = Object().SiblingIndex();
    Object().SetParent(&parent);
    if (replacement)
        replacement->SetActive(true);
}

void HighLightableObject::Unhighlight()
{
    try {
        if (replacement)
            replacement->SetActive(false);
        // Without a former parent, or when it is gone, the object stays where it is.
        if (!originalParent)
            return;
        // The parent comes first, since the index counts among that parent's children.
        Object().SetParent(originalParent.Get());
        Object().SetSiblingIndex(siblingIndex);
    } catch (...) {
        Engine::Log::Failure("Putting back " + Object().Path(), std::current_exception());
    }
}

} // namespace Tovak
