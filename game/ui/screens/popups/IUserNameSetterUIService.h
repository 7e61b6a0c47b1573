#pragma once

#include "game/core/IService.h"

namespace Tovak {

// The pop-up in which the player types the name that others see.
class IUserNameSetterUIService : public IService
{
public:
    virtual void Enable(bool enable) = 0;
};

} // namespace Tovak
