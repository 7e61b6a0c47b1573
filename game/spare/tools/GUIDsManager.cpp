#include "engine/content/Asset.h"
#include "engine/content/Fields.h"

#include <cstdint>

namespace Tovak {

namespace {

// Where content notes the last item number that was given away.
class GUIDsManager : public Engine::Asset
{
public:
    void Describe(Engine::Fields& f) override { f("lastGUID", lastGUID); }

private:
    uint16_t lastGUID = 0;
};

const Engine::RegisterAsset<GUIDsManager> registration("GUIDsManager");

} // namespace

} // namespace Tovak
