#pragma once

#include "game/core/IService.h"

namespace Tovak {

class IUIScreenController;

// The screen with the sets of missions.
class IDailyMissionsUIService : public IService
{
public:
    virtual IUIScreenController& GetController() = 0;
};

} // namespace Tovak
