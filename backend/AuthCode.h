#pragma once

#include "backend/Requests.h"

#include <string>

namespace Backend {

// The proof of a platform identity: its public key, the time and a random number, signed with its secret key.
struct AuthCode
{
    std::string platformPlayerId;
    Time created;

    static std::string Create(const unsigned char* secretKey, Time now);
    static std::optional<AuthCode> Read(const std::string& text); // none unless the signature is right
    static std::string PlatformPlayerId(const unsigned char* publicKey);
};

} // namespace Backend
