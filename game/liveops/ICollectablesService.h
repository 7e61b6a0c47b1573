#pragma once

#include "game/core/IService.h"

#include <memory>
#include <vector>

namespace Tovak {

class CollectableRecord;

// The player's trophies.
class ICollectablesService : public IService
{
public:
    virtual const std::vector<std::shared_ptr<CollectableRecord>>& Records() const = 0;
    virtual void WarmUp() = 0; // starts loading their pictures
};

} // namespace Tovak
