#pragma once

namespace Tovak {

// What an arena asks of its boss.
class IBossController
{
public:
    virtual ~IBossController() = default;
    virtual void OnSpawn() = 0; // right after he was put into the arena
};

} // namespace Tovak
