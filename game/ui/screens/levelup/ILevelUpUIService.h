#pragma once

#include "game/core/IService.h"

#include <vector>

namespace Tovak {

class IUIScreenController;

// The screen that announces new levels and hands out their rewards. It tells the player level
// service of each level whose rewards were taken.
class ILevelUpUIService : public IService
{
public:
    virtual IUIScreenController& GetController() = 0;
    virtual void Setup(std::vector<int> levels) = 0; // in rising order
    virtual float Enable(bool state) = 0;            // always 0
};

} // namespace Tovak
