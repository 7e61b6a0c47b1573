#include "backend/AuthCode.h"

#include "backend/Secrets.h"

#include <algorithm>
#include <cstring>
#include <sodium.h>

namespace Backend {

namespace {

constexpr std::size_t keySize = crypto_sign_PUBLICKEYBYTES;

// Seconds as eight bytes, lowest first.
struct Statement
{
    unsigned char publicKey[keySize];
    unsigned char seconds[8];
    unsigned char random[16];
};

struct SignedStatement
{
    Statement statement;
    unsigned char signature[crypto_sign_BYTES];
};

static_assert(sizeof(SignedStatement) == keySize + 8 + 16 + crypto_sign_BYTES);

} // namespace

std::string AuthCode::Create(const unsigned char* secretKey, Time now)
{
    SignedStatement code;
    crypto_sign_ed25519_sk_to_pk(code.statement.publicKey, secretKey);
    std::uint64_t seconds = std::uint64_t(now.time_since_epoch().count());
    for (unsigned char& byte : code.statement.seconds) {
        byte = seconds & 0xff;
        seconds >>= 8;
    }
    randombytes_buf(code.statement.random, sizeof code.statement.random);
    crypto_sign_detached(code.signature, nullptr, reinterpret_cast<const unsigned char*>(&code.statement),
                         sizeof code.statement, secretKey);
    return ToHex(reinterpret_cast<const unsigned char*>(&code), sizeof code);
}

std::optional<AuthCode> AuthCode::Read(const std::string& text)
{
    SignedStatement code;
    if (!FromHex(text, reinterpret_cast<unsigned char*>(&code), sizeof code))
        return std::nullopt;
    if (crypto_sign_verify_detached(code.signature, reinterpret_cast<const unsigned char*>(&code.statement),
                                    sizeof code.statement, code.statement.publicKey) != 0)
        return std::nullopt;
    std::uint64_t seconds = 0;
    for (int i = 7; i >= 0; --i)
        seconds = seconds << 8 | code.statement.seconds[i];
    return AuthCode{PlatformPlayerId(code.statement.publicKey), Time(std::chrono::seconds(seconds))};
}

std::string AuthCode::PlatformPlayerId(const unsigned char* publicKey)
{
    unsigned char hash[16];
    crypto_generichash(hash, sizeof hash, publicKey, keySize, nullptr, 0);
    return ToHex(hash, sizeof hash);
}

} // namespace Backend
