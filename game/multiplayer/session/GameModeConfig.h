/*
 * Carries the type of an online mode as an asset; it is NONE until one is set.
 */
#pragma once

#include "engine/content/Asset.h"
#include "game/multiplayer/session/GameModeType.h"

namespace Tovak {

// An online mode.
class GameModeConfig : public Engine::Asset
{
public:
    Tovak::GameModeType GameModeType = Tovak::GameModeType::NONE;

    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
