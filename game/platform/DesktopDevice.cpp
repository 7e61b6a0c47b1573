/*
 * Gives the device a lasting random identifier and opens web addresses. Identifier looks in memory
 * first, then in the file, and draws a new one when neither holds 32 lowercase hexadecimal digits.
 */
#include "game/platform/DesktopDevice.h"

#include "engine/files/Files.h"
#include "engine/log/Log.h"
#include "game/platform/Launch.h"

#include <algorithm>
#include <random>

namespace Platform {

namespace {

constexpr std::string_view Digits = "0123456789abcdef";
constexpr size_t Length = 32;

bool IsIdentifier(const std::string& text)
{
    return text.size() == Length && text.find_first_not_of(Digits) == std::string::npos;
}

} // namespace

std::string DesktopDevice::Identifier() const
{
    if (!identifier_.empty())
        return identifier_;
    identifier_ = Engine::Files::Read(file_.string()).value_or("");
    if (IsIdentifier(identifier_))
        return identifier_;
    std::random_device chance;
    identifier_.clear();
    // Sixteen digits divide the generator's range evenly, so none is favoured.
    while (identifier_.size() < Length)
        identifier_ += Digits[chance() % Digits.size()];
    // After a failed write the identifier still holds for this run, from memory.
    if (!Engine::Files::Write(file_.string(), identifier_))
        Engine::Log::Warning(file_.string() + " cannot be written: this device will be a new one next time");
    return identifier_;
}

bool DesktopDevice::OpenAddress(const std::string& address)
{
    const bool isWeb = address.starts_with("https://") || address.starts_with("http://");
    // Letters are compared unsigned, so the bytes of UTF-8 text above 127 pass.
    const bool isClean = std::none_of(address.begin(), address.end(),
                                      [](unsigned char letter) { return letter <= ' ' || letter == 127; });
    if (!isWeb || !isClean) {
        Engine::Log::Warning("Not a web address: " + address);
        return false;
    }
    Engine::Log::Info("Open " + address);
    // Without a display nothing is launched, yet the answer is true.
    return headless_ || !HasDesktop() || Launch({"xdg-open", address});
}

} // namespace Platform
