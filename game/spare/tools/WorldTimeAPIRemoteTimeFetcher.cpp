#include "engine/content/Fields.h"
#include "game/core/time/IRemoteTimeFetcher.h"

namespace Tovak {

namespace {

// Reserved for a time server asked over HTTP. It never answers, so no clock should name it.
class WorldTimeAPIRemoteTimeFetcher : public IRemoteTimeFetcher
{
public:
    void Describe(Engine::Fields&) override {}
    void GetDateTime(std::function<void(bool valid, DateTime time)>) override {}
};

const Engine::RegisterAsset<WorldTimeAPIRemoteTimeFetcher> registration("WorldTimeAPIRemoteTimeFetcher");

} // namespace

} // namespace Tovak
