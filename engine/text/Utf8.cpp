#include "engine/text/Utf8.h"

namespace Engine::Utf8 {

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
        if (text.empty() || !IsInside(text.front()))
            return Unreadable;
        character = character << 6 | (text.front() & 0x3F);
        text.remove_prefix(1);
    }
    constexpr uint32_t Shortest[] = {0, 0x80, 0x800, 0x10000};
    return character >= Shortest[more] ? character : Unreadable;
}

} // namespace Engine::Utf8
