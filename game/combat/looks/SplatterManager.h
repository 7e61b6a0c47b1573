#pragma once

#include "engine/math/Math.h"
#include "engine/scene/Ref.h"

#include <vector>

namespace Engine {
class GroundMarker;
}

namespace Tovak {

// The blots themselves. The oldest makes room for the next.
class SplatterManager
{
public:
    void Spawn(Engine::Vec3 point, Engine::Vec3 direction);
    void Clear();

private:
    std::vector<Engine::Ref<Engine::GroundMarker>> splats;
    size_t next = 0;
};

} // namespace Tovak
