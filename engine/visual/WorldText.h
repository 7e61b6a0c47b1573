#pragma once

#include "engine/math/Math.h"
#include "engine/visual/Seen.h"

#include <string>

namespace Engine {

// Letters that float in the world and face the player. Always sharp.
class WorldText : public Seen<WorldText>
{
public:
    std::string text;
    Color color{1, 1, 1, 1};
    float size = 0.45f; // height in metres at the object's place
    bool outlined = true;

    void Describe(Fields& fields) override;
};

} // namespace Engine
