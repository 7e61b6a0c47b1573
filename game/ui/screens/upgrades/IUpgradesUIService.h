#pragma once

#include "game/core/IService.h"

namespace Tovak {

class IUIScreenController;

// The screen of the permanent upgrades.
class IUpgradesUIService : public IService
{
public:
    virtual IUIScreenController& GetController() = 0;
};

} // namespace Tovak
