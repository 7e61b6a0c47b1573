#pragma once

namespace Tovak {

// Cheats and shortcuts have no effect in any other build (cmake -DDEVELOPMENT=ON).
extern const bool IsDevelopmentBuild;

} // namespace Tovak
