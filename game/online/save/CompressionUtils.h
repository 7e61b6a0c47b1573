#pragma once

#include <string>
#include <string_view>

namespace Tovak {

// The codec of saved texts: a UTF-8 string with its length in front, in a gzip stream, as Base64.
class CompressionUtils
{
public:
    // The smallest form takes several times as long and saves about a tenth.
    static std::string CompressString(std::string_view text, bool smallest = false);
    // Raises std::runtime_error for anything that CompressString did not write, or that is incomplete.
    static std::string DecompressString(std::string_view encoded);
};

} // namespace Tovak
