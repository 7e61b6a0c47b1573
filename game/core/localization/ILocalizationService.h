#pragma once

#include "game/core/IService.h"

#include <memory>

namespace Tovak {

class GlobalLocalizedStrings;

// Hands out the shared texts.
class ILocalizationService : public IService
{
public:
    virtual std::shared_ptr<GlobalLocalizedStrings> GetLocalizationGlobalString() const = 0;
};

} // namespace Tovak
