#pragma once

#include <string>

namespace Engine::Log {

// For listeners: the calls that led to where the failure was caught of which they are told. Empty for all
// other lines.
const std::string& Trace();

} // namespace Engine::Log
