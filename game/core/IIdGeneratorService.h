#pragma once

#include "game/core/IResetable.h"
#include "game/core/IService.h"

#include <cstdint>

namespace Tovak {

// Numbers without a repetition, for 65,535 times.
class IIdGeneratorService : public IService, public IResetable
{
public:
    virtual uint16_t GetId() = 0;
};

} // namespace Tovak
