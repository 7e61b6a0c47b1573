#include "game/core/DevelopmentBuild.h"

namespace Tovak {

// Only this file is compiled anew when the option changes.
#ifdef DEVELOPMENT_BUILD
const bool IsDevelopmentBuild = true;
#else
const bool IsDevelopmentBuild = false;
#endif

} // namespace Tovak
