#pragma once

namespace Tovak::PauseMenu {

bool IsOpen();
// The settings serve as one. Nothing when it is open already.
void Open();

} // namespace Tovak::PauseMenu
