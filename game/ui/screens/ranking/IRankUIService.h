#pragma once

#include "game/core/IService.h"

namespace Tovak {

class IUIScreenController;

// The screen with the leaderboards of the online modes.
class IRankUIService : public IService
{
public:
    virtual IUIScreenController& GetController() = 0;
};

} // namespace Tovak
