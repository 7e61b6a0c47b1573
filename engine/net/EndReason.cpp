#include "engine/net/EndReason.h"

namespace Engine {

const char* NameOf(EndReason reason)
{
    switch (reason) {
    case EndReason::Ok:
        return "Ok";
    case EndReason::InvalidAuthentication:
        return "InvalidAuthentication";
    case EndReason::SessionNotFound:
        return "SessionNotFound";
    case EndReason::SessionFull:
        return "SessionFull";
    case EndReason::SessionClosed:
        return "SessionClosed";
    case EndReason::ConnectionRefused:
        return "ConnectionRefused";
    case EndReason::Timeout:
        return "Timeout";
    case EndReason::Kicked:
        return "Kicked";
    case EndReason::ServerClosed:
        return "ServerClosed";
    case EndReason::IncompatibleVersion:
        return "IncompatibleVersion";
    case EndReason::Cancelled:
        return "Cancelled";
    case EndReason::Error:
        break;
    }
    return "Error";
}

} // namespace Engine
