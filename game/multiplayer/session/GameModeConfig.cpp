/*
 * Registers the online mode as an asset and names its single field for the data.
 */
#include "game/multiplayer/session/GameModeConfig.h"

#include "engine/content/Fields.h"

namespace Tovak {

namespace {
const Engine::RegisterAsset<GameModeConfig> registration("GameModeConfig");
}

void GameModeConfig::Describe(Engine::Fields& f)
{
    f("GameModeType", GameModeType);
}

} // namespace Tovak
