/*
 * Makes the settings for bringing players together loadable as an asset, pairing each field with
 * the name under which the content holds it.
 */
#include "game/multiplayer/session/MultiplayerMasterConfig.h"

#include "engine/content/Fields.h"

namespace Tovak {

namespace {
const Engine::RegisterAsset<MultiplayerMasterConfig> registration("MultiplayerMasterConfig");
}

void MultiplayerMasterConfig::Describe(Engine::Fields& f)
{
    f("AllowClientAsServer", AllowClientAsServer)("BackendServer", BackendServer);
    f("UseMatchMaking", UseMatchMaking)("ServerPortName", ServerPortName);
    f("ConfigurationIndex", ConfigurationIndex);
}

} // namespace Tovak
