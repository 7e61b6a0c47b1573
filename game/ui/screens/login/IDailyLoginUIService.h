#pragma once

#include "game/core/IService.h"

namespace Tovak {

class IUIScreenController;

// The screen with the rewards for coming back each day.
class IDailyLoginUIService : public IService
{
public:
    virtual IUIScreenController& GetController() = 0;
};

} // namespace Tovak
