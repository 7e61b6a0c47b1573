#pragma once

#include <algorithm>
#include <cstdint>
#include <string_view>

namespace Engine::Utf8 {

constexpr uint32_t Unreadable = 0xFFFD; // the sign that stands for what is no character

constexpr bool IsInside(char byte) // a character's second byte or later
{
    return (byte & 0xC0) == 0x80;
}

inline size_t Count(std::string_view text)
{
    return text.size() - static_cast<size_t>(std::ranges::count_if(text, IsInside));
}

// Takes the character from the front of a text that isn't empty.
uint32_t TakeCharacter(std::string_view& text);

} // namespace Engine::Utf8
