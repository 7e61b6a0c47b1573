#pragma once

#include "game/core/IService.h"

#include <memory>
#include <vector>

namespace Tovak {

class Container;

// Shows what opened boxes gave. They are granted already.
class IContainerCeremonyService : public IService
{
public:
    // One after the other, at least one; more may come while a ceremony is still running.
    virtual void StartCeremony(std::vector<std::shared_ptr<Container>> containers) = 0;
};

} // namespace Tovak
