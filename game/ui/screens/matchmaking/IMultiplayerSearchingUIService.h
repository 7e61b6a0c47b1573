#pragma once

#include "game/core/IService.h"

#include <functional>

namespace Tovak {

class IUIScreenController;

// The screen shown while opponents are searched for.
class IMultiplayerSearchingUIService : public IService
{
public:
    virtual IUIScreenController& GetController() = 0;
    virtual void Setup(std::function<void()> OnCancel) = 0; // adds it to the cancel button
};

} // namespace Tovak
