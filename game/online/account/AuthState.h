#pragma once

namespace Tovak {

enum class AuthState
{
    SIGNED_OUT,
    SIGNED_IN_FULL,       // with the platform's game services
    SIGNED_IN_DEVICE,     // with the device, to an account that also has a platform identity
    SIGNED_IN_DEVICE_SOLO // with the device, to an account without one
};

} // namespace Tovak
