/*
 * Defines the content part "devtools" as a static object, so no call is needed.
 */
#include "engine/content/ContentPart.h"

namespace Tovak {

namespace {
const Engine::ContentPart part("devtools");
}

} // namespace Tovak
