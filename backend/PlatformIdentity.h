#pragma once

#include <array>
#include <filesystem>
#include <string>

namespace Backend {

// The player as the platform's game services know him, where there are no such services: a key pair kept in
// a file. A backend recognises him by the signature in his auth codes, so nobody else can sign in as him.
class PlatformIdentity
{
public:
    // Creates the file when missing. Throws std::runtime_error when it can be neither read nor created.
    explicit PlatformIdentity(const std::filesystem::path& file);

    const std::string& PlayerId() const { return playerId; }

    // Good for one sign-in or link within the next minutes.
    std::string CreateAuthCode() const;

private:
    std::array<unsigned char, 64> secretKey;
    std::string playerId;
};

} // namespace Backend
