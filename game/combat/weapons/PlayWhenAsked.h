#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/visual/Particles.h"

namespace Tovak {

// Keeps the particles on an object and below it from starting by themselves as it appears.
inline void PlayWhenAsked(Engine::SceneObject& object)
{
    for (Engine::Particles* particles : object.FindAllInChildren<Engine::Particles>())
        particles->playOnEnable = false;
}

} // namespace Tovak
