#include "engine/net/line/AddressProof.h"

#include <sodium.h>

#include <cstring>

namespace Engine {

static_assert(crypto_shorthash_KEYBYTES == 16);

AddressProof::AddressProof()
{
    if (sodium_init() < 0)
        throw std::runtime_error("no source of secret numbers");
    crypto_shorthash_keygen(secret_.data());
}

uint32_t AddressProof::For(uint32_t host, uint16_t port, double now) const
{
    return Of(host, port, static_cast<uint32_t>(now / 60));
}

bool AddressProof::IsGood(uint32_t proof, uint32_t host, uint16_t port, double now) const
{
    const auto minute = static_cast<uint32_t>(now / 60);
    return proof == Of(host, port, minute) || proof == Of(host, port, minute - 1);
}

uint32_t AddressProof::Of(uint32_t host, uint16_t port, uint32_t minute) const
{
    const std::array<uint32_t, 3> about{host, port, minute};
    std::array<uint8_t, crypto_shorthash_BYTES> hash;
    crypto_shorthash(hash.data(), reinterpret_cast<const uint8_t*>(about.data()), sizeof about,
                     secret_.data());
    uint32_t proof;
    std::memcpy(&proof, hash.data(), sizeof proof);
    return proof;
}

} // namespace Engine
