#pragma once

#include <string>
#include <vector>

namespace Platform {

// Starts a program of the desktop beside the game, without a shell. False when it can't be started.
bool Launch(const std::vector<std::string>& command);

// Whether there is a desktop to show things on.
bool HasDesktop();

} // namespace Platform
