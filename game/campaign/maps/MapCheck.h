#pragma once

#include <string>
#include <vector>

namespace Tovak {

class LevelData;
class MapRoot;

// Finds what would make a level impossible to finish: an empty text, or what is wrong.
namespace MapCheck {

std::string FaultOf(const LevelData& level);               // in its figures
std::string FaultOf(const std::vector<MapRoot*>& subMaps); // in its places, once all pieces stand

} // namespace MapCheck

} // namespace Tovak
