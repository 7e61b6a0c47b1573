#pragma once

#include "game/core/IService.h"

namespace Tovak {

// The hub's row of boxes.
class IContainerInventoryUIService : public IService
{
public:
    virtual bool IsActive() const = 0; // fully visible
};

} // namespace Tovak
