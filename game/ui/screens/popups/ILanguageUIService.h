#pragma once

#include "game/core/IService.h"

#include <functional>

namespace Tovak {

// The panel that asks for a language at the first start.
class ILanguageUIService : public IService
{
public:
    virtual void Setup(std::function<void()> OnClose) = 0;
    virtual void Enable(bool enable) = 0;
};

} // namespace Tovak
