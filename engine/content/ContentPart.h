#pragma once

#include <string>

namespace Engine {

// Content that only some builds of a program have. `const ContentPart part("devtools");` lets
// Content::Load read devtools/assets, devtools/templates and devtools/scenes beside the others.
struct ContentPart
{
    explicit ContentPart(std::string folder);
};

} // namespace Engine
