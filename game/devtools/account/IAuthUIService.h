#pragma once

#include "game/core/IService.h"

#include <functional>

namespace Tovak {

// The account panels as a whole. The callbacks may be none.
class IAuthUIService : public IService
{
public:
    virtual void TransitionIn(std::function<void()> OnFinishTransition) = 0;
    virtual void TransitionOut(std::function<void()> OnFinishTransition) = 0;
    virtual void ShowLoggedIn() = 0;
    virtual void ShowLoginScreen() = 0;
};

} // namespace Tovak
