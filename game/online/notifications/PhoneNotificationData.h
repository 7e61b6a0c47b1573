#pragma once

#include <chrono>
#include <optional>
#include <string>

namespace Tovak {

// A reminder that the phone shows later, whether the game runs or not.
struct PhoneNotificationData
{
    int id = 0; // scheduling the same id again replaces it; 0 lets the phone choose one
    std::string title;
    std::string message;
    std::chrono::sys_seconds timeUTF; // UTC
    std::optional<std::chrono::seconds> repeatSpan;
    std::string largeIconId; // empty: the default one
};

} // namespace Tovak
