#pragma once

#include "game/core/IService.h"

namespace Tovak {

class IUIScreenController;

// The screen with the fortune wheel.
class IFortuneWheelUiService : public IService
{
public:
    virtual IUIScreenController& GetController() = 0;
};

} // namespace Tovak
