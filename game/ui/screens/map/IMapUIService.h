#pragma once

#include "game/core/IService.h"

#include <functional>
#include <memory>

namespace Tovak {

class IUIScreenController;
class MapInfo;

// The screen on which the player chooses a campaign level.
class IMapUIService : public IService
{
public:
    virtual IUIScreenController& GetController() = 0;
    virtual void Init(std::function<void(std::shared_ptr<MapInfo>)> OnMapPointSelected) = 0;
};

} // namespace Tovak
