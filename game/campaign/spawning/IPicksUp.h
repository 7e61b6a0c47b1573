#pragma once

#include "engine/math/Math.h"

#include <memory>
#include <string>

namespace Engine {
class Sound;
}

namespace Tovak {

// Shows that it has picked something up: the hero's controller.
class IPicksUp
{
public:
    virtual ~IPicksUp() = default;
    virtual void OnPickUp(Engine::Vec3 position, const std::string& floatingText,
                          std::shared_ptr<Engine::Sound> clip) = 0;
};

} // namespace Tovak
