#pragma once

#include "engine/net/CallStream.h"

#include <stdexcept>

namespace Engine {

// Who may make a call. The server's go to everybody, itself included; those of others to the server.
enum class Caller : uint8_t
{
    StateAuthority, // the server
    InputAuthority, // the object's player
    Anyone,
};

void WarnOfCaller(const std::string& call);

// What players send must not be able to harm the server.
template <class... Args> Caller Checked(Caller allowed)
{
    if (allowed != Caller::StateAuthority && !(CanBeChecked<Args> && ...))
        throw std::logic_error("An argument of a call that players make needs an IsSound()");
    return allowed;
}

} // namespace Engine
