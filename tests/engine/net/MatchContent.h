#pragma once

#include "engine/content/Content.h"
#include "tests/engine/TempFolder.h"

#include <string>

// A template for each of these behaviours, named as it is, with a place in the world. They are known as
// long as this stands.
class MatchContent
{
public:
    MatchContent(std::initializer_list<std::string> behaviours)
    {
        for (const std::string& name : behaviours)
            folder_.Write("templates/" + name + ".json",
                          R"({"components": [{"type": "NetworkObject"}, {"type": ")" + name +
                              R"("}, {"type": "NetworkTransform"}]})");
        Engine::Content::Load(folder_.Path());
    }
    ~MatchContent() { Engine::Content::Unload(); }
    MatchContent(const MatchContent&) = delete;

private:
    TempFolder folder_;
};
