#pragma once

#include <cstdint>

// What the rooms of a match share by number and by name.
namespace Tovak::Constants {

// The match's own countdowns (ITimerService). Only the server starts them; every peer binds its callbacks.
inline constexpr uint8_t StartGameCountdownTimerHandle = 1;     // before each round
inline constexpr uint8_t StartGameRoomCountdownTimerHandle = 2; // in the full room
inline constexpr uint8_t GameTimerHandle = 3;                   // the match's clock
inline constexpr uint8_t RoundEndDelayTimerHandle = 4;
inline constexpr uint8_t DeathZoneTimerHandle = 5;

inline constexpr float StartGameCountdownDuration = 5; // seconds

// The blackboard of the match flow.
inline constexpr const char* GAME_MODE_CONFIG = "gameModeConfig";  // std::shared_ptr<GameModeConfig>
inline constexpr const char* RETURN_TO_HUB_ACTION = "ReturnToHub"; // std::function<void()>
inline constexpr const char* ENTER_SEARCHING_UI_SCREEN = "beforeSearchingScreen"; // Ref<IUIScreenController>
inline constexpr const char* SERVER_MAX_IN_ROOM_WAITING_TIME = "maxInRoomWaitTime"; // float, seconds
// Kept free for the start of dedicated servers.
inline constexpr const char* MAP_INDEX = "mapIndex";
inline constexpr const char* SERVER_MAX_UPTIME = "serverMaxUpTime";
inline constexpr const char* SERVER_INITIAL_PLAYERS_WAIT_TIME = "serverInitialPlayersWaitTime";
inline constexpr const char* SERVER_MAX_STANDBY_TIME = "maxStandByTime";

} // namespace Tovak::Constants
