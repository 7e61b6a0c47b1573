#include "backend/PlatformIdentity.h"

#include "backend/AuthCode.h"
#include "backend/Secrets.h"

#include <cerrno>
#include <cstring>
#include <fcntl.h>
#include <fstream>
#include <sodium.h>
#include <stdexcept>
#include <unistd.h>

namespace Backend {

namespace {

// Written beside its place first, so that a crash can't leave half a key.
void WriteSecret(const std::filesystem::path& file, const std::string& text)
{
    std::filesystem::path draft = file;
    draft += ".new";
    const int handle = open(draft.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
    bool written = handle >= 0 && write(handle, text.data(), text.size()) == ssize_t(text.size());
    written = written && fsync(handle) == 0;
    const int error = errno;
    if (handle >= 0)
        close(handle);
    if (!written)
        throw std::runtime_error(draft.string() + ": " + std::strerror(error));
    std::filesystem::rename(draft, file);
}

} // namespace

PlatformIdentity::PlatformIdentity(const std::filesystem::path& file)
{
    if (sodium_init() < 0)
        throw std::runtime_error("The cryptography library doesn't start");
    unsigned char publicKey[crypto_sign_PUBLICKEYBYTES];
    if (std::filesystem::exists(file)) {
        std::ifstream stream(file);
        std::string text;
        stream >> text;
        if (!FromHex(text, secretKey.data(), secretKey.size()))
            throw std::runtime_error(file.string() + ": expected a key of 128 hexadecimal digits");
        crypto_sign_ed25519_sk_to_pk(publicKey, secretKey.data());
    } else {
        crypto_sign_keypair(publicKey, secretKey.data());
        WriteSecret(file, ToHex(secretKey.data(), secretKey.size()) + "\n");
    }
    playerId = AuthCode::PlatformPlayerId(publicKey);
}

std::string PlatformIdentity::CreateAuthCode() const
{
    return AuthCode::Create(secretKey.data(),
                            std::chrono::floor<std::chrono::seconds>(std::chrono::system_clock::now()));
}

} // namespace Backend
