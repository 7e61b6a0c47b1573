#pragma once

#include "game/core/IService.h"

#include <functional>

namespace Tovak {

class IUIScreenController;

// The screen on which the players of a match gather before it loads.
class IMultiplayerInRoomUIService : public IService
{
public:
    virtual IUIScreenController& GetController() = 0;
    virtual void Setup(std::function<void()> onCloseButton) = 0; // adds it to the leave button
};

} // namespace Tovak
