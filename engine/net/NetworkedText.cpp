#include "engine/net/NetworkedText.h"

#include <algorithm>

namespace Engine {

namespace {

constexpr uint32_t Unreadable = 0xFFFD, Last = 0x10FFFF;

bool IsCharacter(uint32_t character)
{
    return character <= Last && !(character >= 0xD800 && character < 0xE000);
}

uint32_t TakeCharacter(std::string_view& text)
{
    const auto first = static_cast<uint8_t>(text.front());
    text.remove_prefix(1);
    if (first < 0x80)
        return first;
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
