#pragma once

#include "engine/content/Asset.h"
#include "engine/math/Math.h"

#include <string>
#include <utility>
#include <vector>

namespace Engine {

// The paint of a model, or a filter for a camera's picture: named colours that its solids ask for,
// and what happens to every colour after that.
class Material : public Asset
{
public:
    std::vector<std::pair<std::string, Color>> colors;
    Color tint{1, 1, 1, 1};
    float saturation = 1; // 0 is grey

    const Color* Find(const std::string& paint) const;
    Color Apply(Color color) const; // tint and saturation
    void Describe(Fields& fields) override;
};

} // namespace Engine
