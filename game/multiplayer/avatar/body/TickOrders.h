#pragma once

namespace Tovak::TickOrders {

// Of an avatar's behaviours within one tick. NetworkCharacter is 100, NetworkTransform 1000. Clips and
// cooldowns end after whoever starts them, and before the shots that they ask for.
inline constexpr int Controller = 0, Attacks = 200, Timers = 300, Projectiles = 400, Effects = 500;

} // namespace Tovak::TickOrders
