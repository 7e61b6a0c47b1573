#pragma once

#include "game/core/IService.h"

namespace Tovak {

class IUIScreenController;

// The shop's screen.
class ICashShopUIService : public IService
{
public:
    virtual IUIScreenController& GetController() = 0;
};

} // namespace Tovak
