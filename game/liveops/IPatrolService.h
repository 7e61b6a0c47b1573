#pragma once

#include "game/core/IService.h"

namespace Tovak {

// Earnings that gather while the player is away.
class IPatrolService : public IService
{
public:
    virtual void StartTimer(bool start) = 0; // the hub runs its timer
};

} // namespace Tovak
