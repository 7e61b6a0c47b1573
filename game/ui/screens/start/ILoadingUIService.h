#pragma once

#include "game/core/IService.h"

namespace Tovak {

class IUIScreenController;

// The screen behind which maps are loaded.
class ILoadingUIService : public IService
{
public:
    virtual IUIScreenController& GetController() = 0;
};

} // namespace Tovak
