#pragma once

#include "engine/net/NetworkBehaviour.h"

namespace Tovak {

// Something that a mode adds to its rounds. The server makes one for each match, starts it with each
// round and stops it at the round's end.
class NetworkGamePlayerManager : public Engine::NetworkBehaviour
{
public:
    virtual void InitManager() = 0;
    virtual void StartManager() = 0;
    virtual void StopManager() = 0;
};

} // namespace Tovak
