#pragma once

#include <optional>
#include <string>
#include <vector>

// Text files, and the folder that holds what this player keeps on this machine.
namespace Engine::Files {

// $XDG_DATA_HOME/tovak unless set otherwise; made when first asked for. Set inside a world, it is
// that world's own.
const std::string& DataFolder();
void SetDataFolder(std::string folder);

std::optional<std::string> Read(const std::string& path); // none when it cannot be read
// All or nothing, also when the machine stops in the middle: written beside, flushed, renamed.
bool Write(const std::string& path, const std::string& text);
// Moves a damaged file aside, so that it can be looked at and is not overwritten.
void KeepAside(const std::string& path);
std::vector<std::string> Find(const std::string& folder, const std::string& ending); // sorted, all depths

} // namespace Engine::Files
