#pragma once

#include "engine/math/Math.h"

namespace Tovak {

// Maps stick axes to the ground, as a camera sees it. A camera that looks straight down has no ahead.
class DirectionTranslator
{
public:
    DirectionTranslator() = default;
    DirectionTranslator(Engine::Vec3 cameraForward, Engine::Vec3 cameraRight)
        : cameraForward(Flat(cameraForward)), cameraRight(Flat(cameraRight))
    {
    }

    // As long as the stick is tilted, so usually shorter than 1.
    Engine::Vec3 GetDirection(float horizontalAxis, float verticalAxis) const
    {
        return cameraForward * verticalAxis + cameraRight * horizontalAxis;
    }

private:
    static Engine::Vec3 Flat(Engine::Vec3 v) { return Engine::Normalized(Engine::Vec3(v.x, 0, v.z)); }

    Engine::Vec3 cameraForward{0}, cameraRight{0};
};

} // namespace Tovak
