#include "engine/net/NetworkedText.h"

#include <algorithm>
#include <utility>

namespace Engine {

namespace {

constexpr uint32_t Unreadable = 0xFFFD;

// Other peers write these texts, and they go into screens and logs: what breaks lines or turns the writing
// around has no place in them.
bool IsCharacter(uint32_t character)
{
    constexpr std::pair<uint32_t, uint32_t> Refused[] = {
        {0, 0x1F},        {0x7F, 0x9F},     {0x2028, 0x202E},
        {0x2066, 0x2069}, {0xD800, 0xDFFF}, {0x110000, ~0u}, // no characters at all
    };
    return std::ranges::none_of(Refused, [character](const auto& range) {
        return character >= range.first && character <= range.second;
    });
}

uint32_t TakeCharacter(std::string_view& text)
{
    const auto first = static_cast<uint8_t>(text.front());
    text.remove_prefix(1);
    if (first < 0x80)
        return IsCharacter(first) ? first : Unreadable;
    const int more = first >= 0xF0 && first < 0xF8   ? 3
                     : first >= 0xE0 && first < 0xF0 ? 2
                     : first >= 0xC0 && first < 0xE0 ? 1
                                                     : 0;
    if (!more)
        return Unreadable;
    uint32_t character = first & (0x3Fu >> more);
    for (int i = 0; i < more; ++i) {
        if (text.empty() || (text.front() & 0xC0) != 0x80)
            return Unreadable;
        character = character << 6 | (text.front() & 0x3F);
        text.remove_prefix(1);
    }
    constexpr uint32_t Shortest[] = {0, 0x80, 0x800, 0x10000};
    return character >= Shortest[more] && IsCharacter(character) ? character : Unreadable;
}

} // namespace

void WriteCharacters(std::string_view text, uint32_t* characters, size_t capacity)
{
    std::fill_n(characters, capacity, 0);
    for (size_t i = 0; i < capacity && !text.empty(); ++i)
        characters[i] = TakeCharacter(text);
}

std::string ReadCharacters(const uint32_t* characters, size_t capacity)
{
    std::string text;
    const auto put = [&text](uint32_t bits) { text += static_cast<char>(bits); };
    for (size_t i = 0; i < capacity && characters[i]; ++i) {
        const uint32_t c = IsCharacter(characters[i]) ? characters[i] : Unreadable;
        if (c < 0x80) {
            put(c);
            continue;
        }
        if (c < 0x800)
            put(0xC0 | c >> 6);
        else {
            if (c < 0x10000)
                put(0xE0 | c >> 12);
            else {
                put(0xF0 | c >> 18);
                put(0x80 | (c >> 12 & 0x3F));
            }
            put(0x80 | (c >> 6 & 0x3F));
        }
        put(0x80 | (c & 0x3F));
    }
    return text;
}

} // namespace Engine
