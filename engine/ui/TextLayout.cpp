/*
 * Sets a text in stages: Read makes glyphs measured at font size 1, Break divides them into lines,
 * and Set tries smaller sizes until the lines fit, then scales and places the glyphs. Since widths
 * are parts of the font size, shrinking only needs another Break, not another Read. Each glyph
 * keeps the byte it came from, and Break looks there for spaces and line breaks, so the same text
 * must be passed to both.
 */
#include "engine/ui/TextLayout.h"

#include "engine/content/Content.h"
#include "engine/text/Utf8.h"
#include "engine/ui/Font.h"
#include "engine/ui/FontFile.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Theme.h"

#include <charconv>

namespace Engine {

namespace {

constexpr float SpriteSize = 1.05f; // of an inline icon, as a part of the font size

std::shared_ptr<Sprite> SpriteOf(std::string_view tag)
{
    const Theme* theme = Theme::Current();
    size_t number = 0;
    // A name is looked up in the content and works without a theme; a number is an index into the
    // theme's sprites. Anything else gives null, yet Read still keeps an icon's width free for it.
    if (tag.starts_with("sprite name="))
        return std::dynamic_pointer_cast<Sprite>(Content::Find(tag.substr(12)));
    if (tag.starts_with("sprite=") && theme &&
        std::from_chars(tag.data() + 7, tag.data() + tag.size(), number).ec == std::errc() &&
        number < theme->textSprites.size())
        return theme->textSprites[number];
    return nullptr;
}

// Glyphs one after the other, at size 1; places are filled in later.
std::vector<TextLayout::Glyph> Read(std::string_view text, const Font& font)
{
    std::vector<TextLayout::Glyph> glyphs;
    glyphs.reserve(text.size());
    Color color;
    for (size_t at = 0; at < text.size();) {
        const auto byte = static_cast<uint32_t>(at);
        if (text[at] == '<') {
            const size_t end = text.find('>', at);
            // With no closing sign the tag is empty, so the < is set as an ordinary character.
            // Unknown tags such as <b> also appear as written.
            const std::string_view tag = text.substr(at + 1, end == text.npos ? 0 : end - at - 1);
            const bool isColor = tag.starts_with("color=") || tag == "/color";
            if (isColor) {
                ThemeColor named;
                // Colours do not nest: a closing tag ends the colour altogether instead of going
                // back to an outer one.
                named.Spelling() = tag == "/color" ? "" : tag.substr(6);
                color = named.Get();
            } else if (tag.starts_with("sprite"))
                glyphs.push_back({nullptr, 0, Vec2(0), SpriteSize, byte, SpriteOf(tag), color});
            if (isColor || tag.starts_with("sprite")) {
                at = end + 1;
                continue;
            }
        }
        std::string_view rest = text.substr(at);
        const uint32_t character = Utf8::TakeCharacter(rest);
        at = text.size() - rest.size();
        if (text.substr(byte, 2) == "<>") // stands for the sign itself
            ++at;
        if (character == '\n') {
            glyphs.push_back({nullptr, '\n', Vec2(0), 0, byte, nullptr, color});
            continue;
        }
        // The first file that has the character wins. If none has it, glyph 0 of the first file is
        // used, so the font needs at least one file.
        const FontFile* file = font.Files().front().get();
        int glyph = 0;
        for (const auto& candidate : font.Files())
            if ((glyph = candidate->GlyphOf(character)) != 0) {
                file = candidate.get();
                break;
            }
        // Kerning widens or narrows the glyph before. It applies only within one font file; icons
        // and line breaks have no file and so never match.
        if (!glyphs.empty() && glyphs.back().file == file)
            glyphs.back().advance += file->Kerning(glyphs.back().index, glyph) * font.Scale();
        glyphs.push_back({file, glyph, Vec2(0), file->Advance(glyph) * font.Scale(), byte, nullptr, color});
    }
    return glyphs;
}

struct Line
{
    size_t begin, end; // of the glyphs, without the space or line break that ended it
    float width;
};

bool IsSpace(const TextLayout::Glyph& glyph, std::string_view text)
{
    return text[glyph.byte] == ' ' || text[glyph.byte] == '\n';
}

std::vector<Line> Break(const std::vector<TextLayout::Glyph>& glyphs, std::string_view text, float width)
{
    // Fills each line as far as it goes. With width 5 and advances of 1, "aaa bbb" overflows at
    // the second b: the line ends before the space with width 3, and the next starts with the two
    // b, so x becomes 2.
    std::vector<Line> lines;
    size_t begin = 0, space = 0;
    float x = 0, beforeSpace = 0;
    for (size_t i = 0; i < glyphs.size(); ++i) {
        if (text[glyphs[i].byte] == '\n') {
            lines.push_back({begin, i, x});
            begin = i + 1;
            x = 0;
            continue;
        }
        if (text[glyphs[i].byte] == ' ') {
            space = i;
            beforeSpace = x;
        }
        x += glyphs[i].advance;
        // A negative width never breaks a line. Spaces may hang over the edge, and the first glyph
        // of a line stays even when it is too wide, or the line would remain empty and nothing
        // would advance.
        if (width < 0 || x <= width + 0.001f || IsSpace(glyphs[i], text) || i == begin)
            continue;
        if (space > begin) { // at the last space, or within the word when there is none
            lines.push_back({begin, space, beforeSpace});
            begin = space + 1;
        } else {
            lines.push_back({begin, i, x - glyphs[i].advance});
            begin = i;
        }
        x = 0;
        for (size_t j = begin; j <= i; ++j)
            x += glyphs[j].advance;
    }
    // Added even when empty, so there is at least one line and SizeOf can subtract one from the
    // count.
    lines.push_back({begin, glyphs.size(), x});
    return lines;
}

Vec2 SizeOf(const std::vector<Line>& lines, float lineSpacing)
{
    // The first line is 1 high and each further one adds the spacing: three lines at 1.2 make 3.4.
    Vec2 size(0, 1 + static_cast<float>(lines.size() - 1) * lineSpacing);
    for (const Line& line : lines)
        size.x = std::max(size.x, line.width);
    return size;
}

// What is too long for its line ends in dots.
void Shorten(std::vector<TextLayout::Glyph>& glyphs, const Font& font, float width)
{
    TextLayout::Glyph dots = Read("…", font).front();
    // The dots' own width is counted first, so that the shortened line still fits with them.
    float x = dots.advance;
    auto cut = glyphs.begin();
    while (cut != glyphs.end() && x + cut->advance <= width)
        x += (cut++)->advance;
    if (cut == glyphs.end())
        return;
    // Read numbered the dots by their own string; Break looks the byte up in the whole text, so it
    // must be the place of the cut.
    dots.byte = cut->byte;
    dots.color = cut->color;
    *cut = dots;
    glyphs.erase(cut + 1, glyphs.end());
}

} // namespace

TextLayout TextLayout::Set(std::string_view text, const Font& font, const TextStyle& style, Vec2 room)
{
    TextLayout layout;
    layout.fontSize = style.size;
    if (text.empty())
        return layout;
    layout.glyphs = Read(text, font);
    std::vector<Line> lines;
    const auto set = [&] {
        // The room is converted to parts of the font size: 360 at size 36 is a width of 10.
        lines = Break(layout.glyphs, text, style.wrap && room.x >= 0 ? room.x / layout.fontSize : -1);
        layout.size = SizeOf(lines, style.lineSpacing) * layout.fontSize;
        return (room.x < 0 || layout.size.x <= room.x + 0.01f) &&
               (room.y < 0 || layout.size.y <= room.y + 0.01f);
    };
    // From 36 with a smallest size of 32 the tries are 36, 33.84 and 32. The condition runs set()
    // again after each change, so the lines belong to the final size.
    while (!set() && style.smallest > 0 && layout.fontSize > style.smallest)
        layout.fontSize = std::max(style.smallest, layout.fontSize * 0.94f);
    if (style.smallest > 0 && lines.size() == 1 && room.x > 0 && layout.size.x > room.x + 0.01f) {
        Shorten(layout.glyphs, font, room.x / layout.fontSize);
        // The old line still holds the end and width from before the cut; alignment needs the new
        // ones.
        lines = Break(layout.glyphs, text, -1);
    }

    // Capitals stand in the middle of their line.
    const float capitals = font.Files().front()->CapitalHeight() * font.Scale();
    // Without a bound on the height the text's own is taken, so vertical alignment then shifts
    // nothing.
    const Vec2 space(std::max(room.x, 0.0f), room.y < 0 ? layout.size.y : room.y);
    // The baseline of the top line. With capitals 0.7 high it lies 0.85 of the size below the
    // line's top, leaving 0.15 free above and below them.
    float y =
        (space.y - layout.size.y) * style.align.y + layout.size.y - (1 + capitals) / 2 * layout.fontSize;
    for (const Line& line : lines) {
        float x = (space.x - line.width * layout.fontSize) * (room.x < 0 ? 0 : style.align.x);
        for (size_t i = line.begin; i < std::min(line.end + 1, layout.glyphs.size()); ++i) {
            Glyph& glyph = layout.glyphs[i];
            glyph.advance *= layout.fontSize;
            glyph.place = {x, y};
            x += glyph.advance;
            if (i == line.end) // the space or break itself
                glyph.advance = 0;
        }
        y -= style.lineSpacing * layout.fontSize;
    }
    return layout;
}

} // namespace Engine
