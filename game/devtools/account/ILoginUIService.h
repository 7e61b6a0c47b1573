#pragma once

#include "game/core/IService.h"

#include <string>

namespace Tovak {

class ILoginUIService : public IService
{
public:
    // Shows for a moment with what the player is about to be signed in.
    virtual void LoginWithEmailAndPasswordDelayed(const std::string& email, const std::string& password) = 0;
};

} // namespace Tovak
