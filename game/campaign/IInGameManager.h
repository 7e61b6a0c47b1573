#pragma once

#include "game/core/IService.h"
#include "game/items/data/IntRange.h"

namespace Tovak {

// The rules of a running campaign level.
class IInGameManager : public IService
{
public:
    // Dollars in destroyed props, and how often.
    virtual void SetEnvironmentDrop(IntRange dropValueRange, float dropRate, bool shouldDrop) = 0;
};

} // namespace Tovak
