#pragma once

namespace Tovak {

// Cheats and shortcuts have no effect in any other build (cmake -DDEVELOPMENT=ON).
#ifdef DEVELOPMENT_BUILD
inline constexpr bool IsDevelopmentBuild = true;
#else
inline constexpr bool IsDevelopmentBuild = false;
#endif

} // namespace Tovak
