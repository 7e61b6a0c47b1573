#pragma once

#include <string>

namespace Tovak::ServerUtils {

// The session of the match server at this place.
inline std::string GetServerRealtimeName(const std::string& ip, const std::string& port)
{
    return "s_" + ip + "_" + port;
}

} // namespace Tovak::ServerUtils
