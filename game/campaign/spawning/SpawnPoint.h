#pragma once

#include "game/campaign/markers/Tracked.h"

namespace Tovak {

enum class SpawnPointType
{
    ANY,
    BULLETS,
    BUFFS,
    ENEMIES
};

// Where things of a kind may appear.
class SpawnPoint : public TrackedWhileEnabled<SpawnPoint>
{
public:
    Tovak::SpawnPointType SpawnPointType = Tovak::SpawnPointType::ANY;
    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
