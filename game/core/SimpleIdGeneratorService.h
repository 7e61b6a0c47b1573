/*
 * Hands out 16-bit ids from one counter; after _Reset the next id is 1 again.
 */
#pragma once

#include "game/core/IIdGeneratorService.h"

namespace Tovak {

// Counts from 1; 0 follows 65,535.
class SimpleIdGeneratorService : public IIdGeneratorService
{
public:
    uint16_t GetId() override { return ++lastId; }
    void _Reset() override { lastId = 0; }

private:
    uint16_t lastId = 0;
};

} // namespace Tovak
