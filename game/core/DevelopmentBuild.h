#pragma once

namespace Tovak {

// Cheats and shortcuts have no effect in any other build (tools/build --development).
extern const bool IsDevelopmentBuild;

} // namespace Tovak
