#include "engine/net/NetworkedText.h"

#include "engine/text/Utf8.h"

#include <algorithm>
#include <utility>

namespace Engine {

namespace {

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

uint32_t Allowed(uint32_t character)
{
    return IsCharacter(character) ? character : Utf8::Unreadable;
}

} // namespace

void WriteCharacters(std::string_view text, uint32_t* characters, size_t capacity)
{
    std::fill_n(characters, capacity, 0);
    for (size_t i = 0; i < capacity && !text.empty(); ++i)
        characters[i] = Allowed(Utf8::TakeCharacter(text));
}

std::string ReadCharacters(const uint32_t* characters, size_t capacity)
{
    std::string text;
    const auto put = [&text](uint32_t bits) { text += static_cast<char>(bits); };
    for (size_t i = 0; i < capacity && characters[i]; ++i) {
        const uint32_t c = Allowed(characters[i]);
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
