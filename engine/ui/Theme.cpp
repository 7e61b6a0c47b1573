/*
 * Lists the theme's fields for content and turns colour spellings into Color values. A ThemeColor
 * first parses its own text and, when that fails, looks it up as a name among the current theme's
 * colors. What it finds stays in known_ until Spelling() drops it, while a failed lookup is tried
 * again at the next Get(). Fault() judges a spelling without touching known_.
 */
#include "engine/ui/Theme.h"

#include "engine/content/Content.h"
#include "engine/content/Fields.h"
#include "engine/ui/Font.h"
#include "engine/ui/Sprite.h"

#include <charconv>

namespace Engine {

namespace {

const RegisterAsset<Theme> registration("Theme");

std::optional<Color> Parse(std::string_view text)
{
    uint32_t bits = 0;
    if ((text.size() != 7 && text.size() != 9) || text[0] != '#')
        return {};
    // from_chars stops without an error at the first character that is no hex digit, so the end
    // must be compared too, or "#12345G" would pass.
    const auto [end, error] = std::from_chars(text.data() + 1, text.data() + text.size(), bits, 16);
    if (error != std::errc() || end != text.data() + text.size())
        return {};
    // Six digits get an opaque alpha: "#FF8000" becomes 0xFF8000FF, whose green is 128 / 255.
    if (text.size() == 7)
        bits = bits << 8 | 255;
    const auto part = [bits](int shift) { return static_cast<float>(bits >> shift & 255) / 255; };
    return Color{part(24), part(16), part(8), part(0)};
}

} // namespace

void Theme::Describe(Fields& fields)
{
    fields("colors", colors)("font", font)("fontMaterial", fontMaterial)(
        "worldFontMaterial", worldFontMaterial)("textSprites", textSprites);
    fields("worldTextTop", worldTextTop);
}

const Theme* Theme::Current()
{
    return dynamic_cast<const Theme*>(Content::Find("Theme").get());
}

Color ThemeColor::Get() const
{
    if (known_)
        return *known_;
    known_ = Parse(spelling_);
    // Only one step is followed: an entry of the theme that itself holds a name gives no colour
    // here.
    if (const Theme* theme = Theme::Current(); theme && !known_)
        for (const auto& [name, color] : theme->colors)
            if (name == spelling_)
                known_ = Parse(color.spelling_);
    return known_.value_or(Color());
}

std::string ThemeColor::Fault() const
{
    if (spelling_.empty() || Parse(spelling_))
        return {};
    const Theme* theme = Theme::Current(); // empty while assets are read
    const auto isIt = [this](const auto& entry) { return entry.first == spelling_; };
    if (spelling_[0] != '#' &&
        (!theme || theme->colors.empty() || std::any_of(theme->colors.begin(), theme->colors.end(), isIt)))
        return {};
    return "a colour: \"#RRGGBB\", \"#RRGGBBAA\" or one of the theme's names";
}

} // namespace Engine
