#pragma once

#include "game/core/GameStateType.h"
#include "game/core/StateMachine.h"

namespace Tovak {

// The whole game's flow, and the blackboard keys by which a map is handed to its loading.
using GameStateMachine = StateMachine<GameStateType>;

inline constexpr const char* NEXT_MAP_INFO_KEY = "nextMapInfo"; // std::shared_ptr<MapInfo>
inline constexpr const char* IS_REPLAY_KEY = "isReplay";
inline constexpr const char* ONLY_BOSS_SUB_MAP = "onlyBossSubMap";
inline constexpr const char* GAME_MODE_CONFIG_KEY = "gameModeConfig"; // std::shared_ptr<GameModeConfig>
inline constexpr const char* REQUIRED_CONSENT = "requiredConsent";    // the player was asked in this run

} // namespace Tovak
