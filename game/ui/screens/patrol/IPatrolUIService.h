#pragma once

#include "game/core/IService.h"

namespace Tovak {

class IUIScreenController;

// The screen with the earnings of the patrol.
class IPatrolUIService : public IService
{
public:
    virtual IUIScreenController& GetController() = 0;
};

} // namespace Tovak
