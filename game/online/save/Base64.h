#pragma once

#include <string>
#include <string_view>

namespace Tovak::Base64 {

// The standard alphabet, padded, without line breaks.
std::string Encode(std::string_view bytes);
std::string Decode(std::string_view text); // raises std::runtime_error

} // namespace Tovak::Base64
