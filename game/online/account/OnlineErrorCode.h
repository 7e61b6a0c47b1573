#pragma once

#include "backend/ErrorCode.h"
#include "backend/Result.h"

#include <string>

namespace Tovak {

// Failures of the game's own, in the numbering of the backend's answers.
enum OnlineErrorCode : int
{
    QoSFailedToFetchLatencies = 4,
    NoDisplayName = 5,
    AuthFailedFromMobileProvider = 6,
    MobileProviderAuthFailed = 7, // the platform's sign-in failed or was cancelled
    MobileProviderFetchItemsFailed = 8,
    UserInfoFailFetchOnDeviceIdLogin = 9
};

// The name of any of them, the backend's included.
std::string NameOfCode(int code);

// All that an answer says about what went wrong, for the log.
std::string Written(const Backend::Result& error);

} // namespace Tovak
