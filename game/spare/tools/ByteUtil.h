#pragma once

#include <cstdint>
#include <stdexcept>

namespace Tovak {

// Reserved for packing numbers into bytes; nobody packs any yet.
class ByteUtil
{
public:
    static constexpr bool IsBigEndian = false;

    [[noreturn]] static int8_t GetSignedByteFromInt(int) { throw std::logic_error("not implemented"); }
    [[noreturn]] static int GetIntFromByte(int8_t) { throw std::logic_error("not implemented"); }
};

} // namespace Tovak
