#pragma once

#include "engine/math/Math.h"

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

namespace Engine {

class Font;
class FontFile;
class Sprite;

// How a text is set.
struct TextStyle
{
    float size = 36;       // canvas units
    float smallest = 0;    // when positive, the size shrinks down to this; what is still too long is cut
    float lineSpacing = 1; // parts of the size, from line to line
    bool wrap = false;
    Vec2 align{0.5f}; // 0 left and bottom, 1 right and top
};

// A text in lines: where each glyph and icon stands, from the lower left corner of its room.
// The same with and without a screen.
class TextLayout
{
public:
    struct Glyph
    {
        const FontFile* file; // none for an icon
        int index;
        Vec2 place; // where it begins on its line
        float advance;
        uint32_t byte; // of the text it comes from
        std::shared_ptr<Sprite> sprite;
        Color color; // multiplies the label's
    };

    // A negative width or height is without bounds.
    static TextLayout Set(std::string_view text, const Font& font, const TextStyle& style, Vec2 room);

    std::vector<Glyph> glyphs;
    Vec2 size{0};       // of the whole text, even if it was cut
    float fontSize = 0; // after shrinking
};

} // namespace Engine
