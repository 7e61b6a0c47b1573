#pragma once

#include "engine/ui/Path2D.h"

#include <cstdint>
#include <memory>
#include <string>

namespace Engine {

// One typeface file: measures and outlines of its glyphs, as parts of the font size, y up.
class FontFile
{
public:
    explicit FontFile(const std::string& path); // raises when it is missing or no font
    ~FontFile();

    int GlyphOf(uint32_t character) const; // 0: it has none
    float Advance(int glyph) const;
    float Kerning(int glyph, int next) const;
    float CapitalHeight() const { return capitalHeight_; }
    Path2D Outline(int glyph) const;

private:
    struct Reader;
    std::string data_;
    std::unique_ptr<Reader> reader_;
    float scale_ = 1;
    float capitalHeight_ = 0.7f;
};

} // namespace Engine
