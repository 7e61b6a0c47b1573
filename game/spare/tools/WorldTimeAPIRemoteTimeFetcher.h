#pragma once

#include "game/core/time/IRemoteTimeFetcher.h"

namespace Tovak {

// Reserved for a time server asked over HTTP. It never answers, so no clock should name it.
class WorldTimeAPIRemoteTimeFetcher : public IRemoteTimeFetcher
{
public:
    void GetDateTime(std::function<void(bool valid, DateTime time)>) override {}
};

} // namespace Tovak
