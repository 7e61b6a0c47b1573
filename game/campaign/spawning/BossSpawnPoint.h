#pragma once

#include "game/campaign/markers/Tracked.h"

namespace Tovak {

// Where an arena's boss appears.
class BossSpawnPoint : public Marker
{
public:
    void OnCreated() override;
};

} // namespace Tovak
