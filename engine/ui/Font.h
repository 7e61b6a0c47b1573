#pragma once

#include "engine/content/Asset.h"
#include "engine/ui/ThemeColor.h"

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
    void OnEnabled() override; // reads the files, and raises when one is missing
    const std::vector<std::shared_ptr<FontFile>>& Files() const { return files_; }
    float Scale() const { return scale_; } // evens out typefaces that look larger than others

private:
    std::vector<std::string> paths_;
    float scale_ = 1;
    std::vector<std::shared_ptr<FontFile>> files_;
};

// What surrounds the letters.
class FontMaterial final : public Asset
{
public:
    void Describe(Fields& fields) override;
    float outline = 0; // as a part of the font size
    ThemeColor outlineColor = "rim";
    float shadow = 0; // how far below, as a part of the font size
};

} // namespace Engine
