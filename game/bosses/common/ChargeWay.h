#pragma once

#include "engine/math/Math.h"
#include "engine/physics/Layer.h"

namespace Engine {
class SceneObject;
}

namespace Tovak {

// The straight way of a boss who runs somebody over: to the first wall behind his victim, within the arena.
struct ChargeWay
{
    Engine::Vec3 target{0}, direction{0};
    float length = 0; // metres

    static ChargeWay Aim(Engine::Vec3 from, Engine::Vec3 victim, Engine::LayerMask stopLayers, float shortest,
                         float longest);
    // Lays a strip over it that begins `ahead` of the start, and shows it.
    void Show(Engine::SceneObject& indicator, Engine::Vec3 start, float ahead) const;
};

} // namespace Tovak
