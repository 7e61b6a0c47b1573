/*
 * Registers the ClearOfWords component by name; it adds no settings.
 */
#include "engine/visual/ClearOfWords.h"

namespace Engine {

namespace {
const RegisterComponent<ClearOfWords> registration("ClearOfWords");
}

} // namespace Engine
