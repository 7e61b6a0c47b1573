#pragma once

#include "game/core/IService.h"

namespace Tovak {

class IUIScreenController;

// The screen on which the player chooses an online mode.
class IMultiplayerMenuUIService : public IService
{
public:
    virtual IUIScreenController& GetController() = 0;
    virtual void EnableGameModeSelectWindow(bool enable) = 0; // without the navigator
};

} // namespace Tovak
