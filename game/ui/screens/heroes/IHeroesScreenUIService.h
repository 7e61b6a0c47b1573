#pragma once

#include "game/core/IService.h"

namespace Tovak {

class IUIScreenController;

// The screen of the playable heroes.
class IHeroesScreenUIService : public IService
{
public:
    virtual IUIScreenController& GetController() = 0;
};

} // namespace Tovak
