#pragma once

#include "game/core/IService.h"

namespace Tovak {

class IUIScreenController;

// The album of the trophies.
class ICollectablesUIService : public IService
{
public:
    virtual IUIScreenController& GetController() = 0;
};

} // namespace Tovak
