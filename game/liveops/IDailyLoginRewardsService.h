#pragma once

#include "game/core/IService.h"

namespace Tovak {

// The daily rewards for coming back.
class IDailyLoginRewardsService : public IService
{
public:
    virtual void StartUpdatingTime(bool update) = 0; // the hub runs its timer
};

} // namespace Tovak
