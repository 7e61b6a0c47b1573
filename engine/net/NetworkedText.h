#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>

namespace Engine {

// Writes the first `capacity` characters of a text, and zeros behind them; what isn't UTF-8, or
// controls more than it says, as a line break does, becomes U+FFFD.
void WriteCharacters(std::string_view text, uint32_t* characters, size_t capacity);
std::string ReadCharacters(const uint32_t* characters, size_t capacity);

// A text of at most N characters, whatever their language, as a value for networked properties and
// calls. What is longer is cut.
template <size_t N> class NetworkedText
{
public:
    NetworkedText() = default;
    NetworkedText(std::string_view text) { WriteCharacters(text, characters_.data(), N); }
    NetworkedText(const std::string& text) : NetworkedText(std::string_view(text)) {}
    NetworkedText(const char* text) : NetworkedText(std::string_view(text)) {}

    std::string Text() const { return ReadCharacters(characters_.data(), N); }
    operator std::string() const { return Text(); }
    bool IsEmpty() const { return !characters_[0]; }
    bool operator==(const NetworkedText&) const = default;

private:
    std::array<uint32_t, N> characters_{};
};

} // namespace Engine
