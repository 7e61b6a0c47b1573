#pragma once

#include "game/core/IService.h"

namespace Tovak {

class IUIScreenController;

// The screen between two sub-maps, which sells a restore of health or ammunition.
class IMidLevelUIScreenService : public IService
{
public:
    virtual IUIScreenController& GetController() = 0;
    virtual void Init() = 0; // before each showing
};

} // namespace Tovak
