/*
 * Reports a key press only while no input field in the world has the focus; the fields are
 * searched only after a press.
 */
#pragma once

#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/ui/InputField.h"

namespace Tovak {

// Not while somebody types.
inline bool WasTestKeyPressed(Engine::World& world, Engine::Key key)
{
    if (!world.System<Engine::Input>().WasPressed(key))
        return false;
    const auto fields = world.FindAll<Engine::InputField>();
    return std::none_of(fields.begin(), fields.end(), [](const auto* field) { return field->IsFocused(); });
}

} // namespace Tovak
