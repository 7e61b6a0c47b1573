#pragma once

#include "game/campaign/markers/Tracked.h"

namespace Tovak {

// Where avatars of a team appear. For a while after each use it is not available.
class PlayerSpawnPoint : public TrackedWhileEnabled<PlayerSpawnPoint>
{
public:
    uint8_t ID = 0; // its own in a map
    int Team = 0;
    bool IsAvailble() const { return isAvailble; }

    void Init(float newAvailableDelay); // seconds
    void Use();
    void Describe(Engine::Fields& fields) override;

private:
    Engine::Routine BecomeAvailable();

    bool isAvailble = true;
    float availableDelay = 0;
    Engine::RoutineHandle routine;
};

} // namespace Tovak
