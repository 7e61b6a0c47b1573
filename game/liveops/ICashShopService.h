#pragma once

#include "game/core/IService.h"

namespace Tovak {

class CashShopInfoDatabase;

// The shop's offers.
class ICashShopService : public IService
{
public:
    virtual CashShopInfoDatabase& InfoDatabase() const = 0;
    virtual void StartTimer(bool start) = 0; // the hub runs its timer
};

} // namespace Tovak
