#pragma once

#include "game/campaign/markers/Tracked.h"

namespace Tovak {

// Closes the way to the cannon while a sub-map is played.
class DockObstacle : public TrackedWhileAlive<DockObstacle>
{
public:
    int Index = 0;
    void Describe(Engine::Fields& fields) override;
    void Enable(bool enable) { Object().SetActive(enable); }

    static void EnableAll(bool enable);
};

} // namespace Tovak
