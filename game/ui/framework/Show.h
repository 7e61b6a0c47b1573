#pragma once

#include "engine/scene/Component.h"

namespace Tovak {

// For parts of a screen that its content may leave out.
inline void Show(const Engine::Ref<Engine::SceneObject>& object, bool shown)
{
    if (object)
        object->SetActive(shown);
}

template <class Widget> void Show(const Engine::Ref<Widget>& widget, bool shown)
{
    if (widget)
        widget->Object().SetActive(shown);
}

} // namespace Tovak
