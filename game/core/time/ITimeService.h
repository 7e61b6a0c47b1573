#pragma once

#include "game/core/IService.h"
#include "game/core/time/DateTime.h"

namespace Tovak {

// The game's clock and only source of calendar time: neither the phone's clock nor a pause moves it.
class ITimeService : public IService
{
public:
    virtual bool IsInited() const = 0;
    virtual DateTime GetCurrentTime() const = 0; // UTC; in year 1 before IsInited
};

} // namespace Tovak
