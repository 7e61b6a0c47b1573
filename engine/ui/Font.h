#pragma once

#include "engine/content/Asset.h"
#include "engine/math/Math.h"

#include <memory>
#include <string>
#include <vector>

namespace Engine {

class FontFile;

// A typeface: font files tried in turn until one has the character.
class Font final : public Asset
{
public:
    void Describe(Fields& fields) override;
    const std::vector<std::shared_ptr<FontFile>>& Files() const; // loaded at first use

private:
    std::vector<std::string> paths_;
    float scale_ = 1; // evens out typefaces that look larger than others
    mutable std::vector<std::shared_ptr<FontFile>> files_;
};

// What surrounds the letters.
class FontMaterial final : public Asset
{
public:
    void Describe(Fields& fields) override;
    float outline = 0; // as a part of the font size
    std::string outlineColor = "outline";
    float shadow = 0; // how far below, as a part of the font size
};

} // namespace Engine
