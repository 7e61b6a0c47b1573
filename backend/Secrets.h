// Secrets that the backend hands out or checks. It stores only what can't be turned back into them.
#pragma once

#include <string>

namespace Backend {

// Unguessable; two hexadecimal digits a byte.
std::string RandomText(std::size_t bytes);

// For random secrets only: it is fast, so a password would be guessed from it.
std::string HashOf(const std::string& secret);

// Slow and hungry for memory by design (a tenth of a second, 64 MB), one at a time in the whole process.
// They throw when too many wait already.
std::string HashPassword(const std::string& password);
bool IsPassword(const std::string& password, const std::string& hash);

std::string ToHex(const unsigned char* data, std::size_t size);
bool FromHex(const std::string& text, unsigned char* data, std::size_t size); // false unless it fits exactly

} // namespace Backend
