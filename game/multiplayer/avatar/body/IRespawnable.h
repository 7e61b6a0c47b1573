#pragma once

namespace Tovak {

// A part of an avatar that minds its death and its next life.
class IRespawnable
{
public:
    virtual ~IRespawnable() = default;
    // In the tick in which the next life begins, on the server and on the avatar's own phone: which may run
    // it again, so only state changes here.
    virtual void OnRespawn() = 0;
    // Once a death, on every peer, when it is seen.
    virtual void OnDeath() = 0;
    // Once a life, on every peer, when it is seen.
    virtual void OnRespawnShown() {}
};

} // namespace Tovak
