#pragma once

namespace Tovak {

enum class AuthProviderType
{
    NONE,
    EMAIL_PASSWORD,
    MOBILE_PROVIDER
};

} // namespace Tovak
