/*
 * Packs a string for storage in three layers and unpacks it in the opposite order. Packing puts
 * the length in front, compresses both as one gzip stream and turns that into Base64 text. On the
 * way back each layer checks its own part, so text damaged in any of them ends in an exception
 * rather than in a shortened string.
 */
#include "game/online/save/CompressionUtils.h"

#include "game/online/save/Base64.h"

#include <stdexcept>

#include <zlib.h>

namespace Tovak {

namespace {

constexpr int GzipWindow = 15 + 16; // the largest window, with gzip's own header and checksum

// Seven bits a byte, the lowest first; all but the last have the high bit set.
std::string LengthPrefix(size_t length)
{
    // A length of 300 becomes the bytes 0xAC 0x02: its low seven bits, 0x2C, with the high bit
    // set, then 300 >> 7 = 2. A length of 0 is a single zero byte.
    std::string prefix;
    for (; length >= 0x80; length >>= 7)
        prefix += static_cast<char>(length | 0x80);
    return prefix + static_cast<char>(length);
}

std::string WithoutLengthPrefix(const std::string& bytes)
{
    uint64_t length = 0;
    // Five bytes of seven bits cover any 32-bit length. A prefix that goes on beyond them, or
    // empty input, falls through to the exception.
    for (size_t i = 0; i < std::min<size_t>(5, bytes.size()); ++i) {
        const auto byte = static_cast<unsigned char>(bytes[i]);
        length |= static_cast<uint64_t>(byte & 0x7F) << (7 * i);
        if (byte & 0x80)
            continue;
        // substr would quietly return fewer bytes than asked for, so a cut string has to be caught
        // here. Of 10 bytes with a one-byte prefix, a length up to 9 passes.
        if (length > bytes.size() - (i + 1))
            break;
        return bytes.substr(i + 1, length);
    }
    throw std::runtime_error("a string shorter than its length says");
}

std::string Compress(const std::string& bytes, int level)
{
    z_stream stream{};
    if (deflateInit2(&stream, level, Z_DEFLATED, GzipWindow, 8, Z_DEFAULT_STRATEGY) != Z_OK)
        throw std::bad_alloc();
    // deflateBound has to follow deflateInit2, since the worst case depends on the settings made
    // there.
    std::string packed(deflateBound(&stream, bytes.size()), '\0');
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(bytes.data()));
    stream.avail_in = static_cast<uInt>(bytes.size());
    stream.next_out = reinterpret_cast<Bytef*>(packed.data());
    stream.avail_out = static_cast<uInt>(packed.size());
    deflate(&stream, Z_FINISH); // the room suffices, so it can't stop half-way
    packed.resize(stream.total_out);
    deflateEnd(&stream);
    return packed;
}

std::string Decompress(const std::string& packed)
{
    z_stream stream{};
    if (inflateInit2(&stream, GzipWindow) != Z_OK)
        throw std::bad_alloc();
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(packed.data()));
    stream.avail_in = static_cast<uInt>(packed.size());
    std::string bytes;
    std::array<char, 16384> buffer;
    int result = Z_OK;
    // The unpacked size isn't known, so it is inflated one buffer at a time. When the input runs
    // out early, inflate makes no progress and returns Z_BUF_ERROR, which ends the loop as the
    // stream's end or damage does.
    while (result == Z_OK) {
        stream.next_out = reinterpret_cast<Bytef*>(buffer.data());
        stream.avail_out = static_cast<uInt>(buffer.size());
        result = inflate(&stream, Z_NO_FLUSH);
        bytes.append(buffer.data(), buffer.size() - stream.avail_out);
    }
    inflateEnd(&stream);
    if (result != Z_STREAM_END) // the end of the stream carries its checksum
        throw std::runtime_error("a damaged or incomplete gzip stream");
    return bytes;
}

} // namespace

std::string CompressionUtils::CompressString(std::string_view text, bool smallest)
{
    return Base64::Encode(Compress(LengthPrefix(text.size()).append(text),
                                   smallest ? Z_BEST_COMPRESSION : Z_DEFAULT_COMPRESSION));
}

std::string CompressionUtils::DecompressString(std::string_view encoded)
{
    return WithoutLengthPrefix(Decompress(Base64::Decode(encoded)));
}

} // namespace Tovak
