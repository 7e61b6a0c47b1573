#pragma once

#include "game/core/IService.h"

#include <cstdint>
#include <memory>
#include <string>

namespace Engine {
class Sound;
}

namespace Tovak {

// Tells what a match's pick-up looks and sounds like by its number.
class IPickablesService : public IService
{
public:
    // An empty text and no sound for an unknown one.
    virtual void GetPickableOnPickUpInfo(uint8_t guid, std::string& floatingText,
                                         std::shared_ptr<Engine::Sound>& clip) const = 0;
};

} // namespace Tovak
