#pragma once

#include "engine/math/Math.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

class Font;
class FontFile;
class Sprite;

// How text is set into a width.
struct TextStyle
{
    float size = 36;    // canvas units from line to line of a single-spaced text
    float smallest = 0; // when positive, the size shrinks down to this until everything fits
    float lineSpacing = 1;
    bool wrap = false;
    Vec2 align{0.5f}; // 0 left and bottom, 1 right and top
};

// Text set in lines: where each glyph and icon stands, from the rectangle's lower left corner.
// The same with and without a screen.
class TextLayout
{
public:
    struct Glyph
    {
        const FontFile* file; // none for an icon
        int index;
        float x, y; // where it begins on its baseline
        float advance;
        uint32_t byte; // of the text it comes from
        std::shared_ptr<Sprite> sprite;
        Color color; // multiplies the label's
    };

    static TextLayout Set(std::string_view text, const Font& font, const TextStyle& style, Vec2 space);

    std::vector<Glyph> glyphs;
    Vec2 size{0};       // of the text itself
    float fontSize = 0; // after shrinking
};

} // namespace Engine
