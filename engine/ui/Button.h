#pragma once

#include "engine/scene/Event.h"
#include "engine/ui/Control.h"

namespace Engine {

// Raises Clicked for each tap while it is interactable.
class Button : public Control, public PointerClickHandler
{
public:
    Event<> Clicked;
    void OnPointerClick(PointerEvent& event) override;
};

} // namespace Engine
