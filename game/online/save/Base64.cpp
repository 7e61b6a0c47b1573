/*
 * Converts between bytes and padded Base64 text with libsodium, sizing each buffer beforehand
 * because the library writes into room that its caller provides.
 */
#include "game/online/save/Base64.h"

#include <sodium.h>
#include <stdexcept>

namespace Tovak::Base64 {

std::string Encode(std::string_view bytes)
{
    std::string text(sodium_base64_ENCODED_LEN(bytes.size(), sodium_base64_VARIANT_ORIGINAL), '\0');
    sodium_bin2base64(text.data(), text.size(), reinterpret_cast<const unsigned char*>(bytes.data()),
                      bytes.size(), sodium_base64_VARIANT_ORIGINAL);
    text.pop_back(); // the closing zero
    return text;
}

std::string Decode(std::string_view text)
{
    // Four characters carry at most three bytes: "TQ==" gets room for 3, and the resize below cuts
    // that to the 1 byte really decoded.
    std::string bytes(text.size() / 4 * 3, '\0');
    size_t size = 0;
    if (sodium_base642bin(reinterpret_cast<unsigned char*>(bytes.data()), bytes.size(), text.data(),
                          text.size(), nullptr, &size, nullptr, sodium_base64_VARIANT_ORIGINAL) != 0)
        throw std::runtime_error("not Base64 text");
    bytes.resize(size);
    return bytes;
}

} // namespace Tovak::Base64
