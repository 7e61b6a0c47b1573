#pragma once

#include <cstdint>

namespace Engine {

// Why a connection ended, or never began.
enum class EndReason : uint8_t
{
    Ok,
    InvalidAuthentication,
    SessionNotFound,
    SessionFull,
    SessionClosed,
    ConnectionRefused,
    Timeout,
    Kicked,
    ServerClosed,
    IncompatibleVersion,
    Cancelled, // a start, by a shutdown
    Error,
};

} // namespace Engine
