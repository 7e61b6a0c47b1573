#pragma once

#include "game/core/IService.h"

namespace Tovak {

// The wheel that gives a prize now and then.
class IFortuneWheelService : public IService
{
public:
    virtual void StartUpdatingTimer(bool startTimer) = 0; // the hub runs its timer
};

} // namespace Tovak
