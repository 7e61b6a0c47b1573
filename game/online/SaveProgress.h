#pragma once

namespace Tovak {

// Saves, once the player has passed all tutorials: until then a restart begins them again.
void SaveProgress();

} // namespace Tovak
