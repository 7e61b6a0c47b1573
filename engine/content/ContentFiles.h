#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Engine {

// Where each template and scene of the loaded content lies; none for an unknown name.
class ContentFiles
{
public:
    static const std::string* Template(std::string_view name);
    static const std::string* Scene(std::string_view name);
};

std::string JoinLines(const std::vector<std::string>& lines);

} // namespace Engine
