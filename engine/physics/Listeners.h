#pragma once

#include "engine/log/Log.h"
#include "engine/physics/Collider.h"

namespace Engine {

// Calls one hook on every component beside a collider, for as long as the collider takes part:
// any of them may switch it off, destroy its object or add components.
template <class Call> void TellComponents(Collider& collider, Hook hook, Call call)
{
    const auto& components = collider.Object().Components();
    for (size_t i = 0; i < components.size() && collider.IsActiveAndEnabled();) {
        Component& component = *components[i];
        if (component.Type().Has(hook))
            try {
                call(component);
            } catch (...) {
                Log::Failure(collider.Object().Path() + ", " + component.Type().name,
                             std::current_exception());
            }
        if (i < components.size() && components[i].get() == &component) // else it removed itself
            ++i;
    }
}

} // namespace Engine
