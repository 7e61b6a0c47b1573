#pragma once

#include "game/core/IService.h"

namespace Tovak {

class IUIScreenController;

// The screen of the season pass.
class ITumbraPassUIService : public IService
{
public:
    virtual IUIScreenController& GetController() = 0;
};

} // namespace Tovak
