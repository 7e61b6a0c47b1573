#include "backend/ErrorCode.h"

#include <array>
#include <charconv>
#include <strings.h>

namespace Backend {

namespace {

struct NamedCode
{
    ErrorCode code;
    std::string_view name;
};

constexpr std::array errorNames = {
    NamedCode{Success, "Success"},
    NamedCode{AccountNotFound, "AccountNotFound"},
    NamedCode{NameNotAvailable, "NameNotAvailable"},
    NamedCode{NotAuthenticated, "NotAuthenticated"},
    NamedCode{ServiceUnavailable, "ServiceUnavailable"},
    NamedCode{ProfaneDisplayName, "ProfaneDisplayName"},
    NamedCode{SubscriptionAlreadyTaken, "SubscriptionAlreadyTaken"},
    NamedCode{MatchmakingTicketNotFound, "MatchmakingTicketNotFound"},
    NamedCode{InvalidRequest, "InvalidRequest"},
    NamedCode{InvalidCredentials, "InvalidCredentials"},
    NamedCode{IdentityAlreadyLinked, "IdentityAlreadyLinked"},
    NamedCode{NotAllowed, "NotAllowed"},
    NamedCode{FunctionNotFound, "FunctionNotFound"},
    NamedCode{LeaderboardNotFound, "LeaderboardNotFound"},
    NamedCode{DataChanged, "DataChanged"},
    NamedCode{DataDamaged, "DataDamaged"},
    NamedCode{MatchNotFound, "MatchNotFound"},
    NamedCode{QueueNotFound, "QueueNotFound"},
    NamedCode{DataClosed, "DataClosed"},
    NamedCode{DataOfOtherVersion, "DataOfOtherVersion"},
    NamedCode{DiskFull, "DiskFull"},
};

bool EqualIgnoringCase(std::string_view a, std::string_view b)
{
    return a.size() == b.size() && strncasecmp(a.data(), b.data(), a.size()) == 0;
}

} // namespace

std::string NameOf(int code)
{
    for (const NamedCode& named : errorNames)
        if (named.code == code)
            return std::string(named.name);
    return std::to_string(code);
}

std::optional<int> ReadErrorCode(std::string_view text)
{
    for (const NamedCode& named : errorNames)
        if (EqualIgnoringCase(named.name, text))
            return named.code;
    int number = 0;
    const char* end = text.data() + text.size();
    const auto [stop, error] = std::from_chars(text.data(), end, number);
    if (error != std::errc() || stop != end)
        return std::nullopt;
    return number;
}

} // namespace Backend
