#pragma once

#include "game/core/IService.h"

#include <string>

namespace Tovak {

// What the player is told about an error of the backend.
class IBackendErrorMessageParcerService : public IService
{
public:
    virtual std::string GetLocalizedErrorMessage(int errorCode) const = 0;
};

} // namespace Tovak
