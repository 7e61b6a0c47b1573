#pragma once

#include "engine/content/Asset.h"
#include "game/core/time/DateTime.h"

#include <functional>

namespace Tovak {

// A server that knows the time.
class IRemoteTimeFetcher : public Engine::Asset
{
public:
    // Returns at once; the answer comes on the main thread, with the minimum date when it is not valid.
    virtual void GetDateTime(std::function<void(bool valid, DateTime time)> callback) = 0;
};

} // namespace Tovak
