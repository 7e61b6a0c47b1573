#include "game/ui/framework/buttons/BlockBackgroundButtons.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<BlockBackgroundButtons> registration("BlockBackgroundButtons");
}

} // namespace Tovak
