#include "backend/Secrets.h"

#include <atomic>
#include <mutex>
#include <sodium.h>
#include <stdexcept>
#include <vector>

namespace Backend {

namespace {

// One password at a time. A few may wait for their turn; were it everybody, a flood of wrong passwords would
// hold every thread of a server.
class PasswordTurn
{
public:
    PasswordTurn()
    {
        if (++present > mostPresent) {
            --present;
            throw std::runtime_error("Too many passwords at once");
        }
        turn.lock();
    }
    ~PasswordTurn()
    {
        turn.unlock();
        --present;
    }
    PasswordTurn(const PasswordTurn&) = delete;

private:
    static constexpr int mostPresent = 8; // under a second
    static inline std::atomic<int> present = 0;
    static inline std::mutex turn;
};

} // namespace

std::string RandomText(std::size_t bytes)
{
    std::vector<unsigned char> random(bytes);
    randombytes_buf(random.data(), random.size());
    return ToHex(random.data(), random.size());
}

std::string HashOf(const std::string& secret)
{
    unsigned char hash[crypto_generichash_BYTES];
    crypto_generichash(hash, sizeof hash, reinterpret_cast<const unsigned char*>(secret.data()),
                       secret.size(), nullptr, 0);
    return ToHex(hash, sizeof hash);
}

std::string HashPassword(const std::string& password)
{
    const PasswordTurn turn;
    char hash[crypto_pwhash_STRBYTES];
    if (crypto_pwhash_str(hash, password.data(), password.size(), crypto_pwhash_OPSLIMIT_INTERACTIVE,
                          crypto_pwhash_MEMLIMIT_INTERACTIVE) != 0)
        throw std::runtime_error("Not enough memory to hash a password");
    return hash;
}

bool IsPassword(const std::string& password, const std::string& hash)
{
    const PasswordTurn turn;
    return crypto_pwhash_str_verify(hash.c_str(), password.data(), password.size()) == 0;
}

std::string ToHex(const unsigned char* data, std::size_t size)
{
    std::string text(size * 2 + 1, '\0');
    sodium_bin2hex(text.data(), text.size(), data, size);
    text.pop_back();
    return text;
}

bool FromHex(const std::string& text, unsigned char* data, std::size_t size)
{
    std::size_t length = 0;
    const char* end = nullptr;
    return text.size() == size * 2 &&
           sodium_hex2bin(data, size, text.data(), text.size(), nullptr, &length, &end) == 0 &&
           length == size;
}

} // namespace Backend
