#pragma once

#include "game/core/IService.h"

namespace Tovak {

class IUIScreenController;

// The screen that announces new levels and hands out their rewards. The player level service tells
// it which level comes next, and hears of each level whose rewards were taken.
class ILevelUpUIService : public IService
{
public:
    virtual IUIScreenController& GetController() = 0;
    virtual void Announce() = 0;          // opens the screen, unless it is open or about to
    virtual float Enable(bool state) = 0; // always 0
};

} // namespace Tovak
