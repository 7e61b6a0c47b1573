#pragma once

#include "game/core/IService.h"

namespace Tovak {

// The shop's offers.
class ICashShopService : public IService
{
public:
    virtual void StartTimer(bool start) = 0; // the hub runs its timer
};

} // namespace Tovak
