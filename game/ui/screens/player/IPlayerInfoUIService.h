#pragma once

#include "game/core/IService.h"

namespace Tovak {

class IUIScreenController;

// The screen about the player himself.
class IPlayerInfoUIService : public IService
{
public:
    virtual IUIScreenController& GetController() = 0;
};

} // namespace Tovak
