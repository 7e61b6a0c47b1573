#pragma once

#include "game/core/IService.h"

#include <functional>
#include <string>

namespace Tovak {

// The pop-up that says something and is closed.
class IInfoPanelUIService : public IService
{
public:
    // An empty text shows the panel's default one.
    virtual void Init(std::function<void()> OnCloseButton, const std::string& mainText) = 0;
};

} // namespace Tovak
