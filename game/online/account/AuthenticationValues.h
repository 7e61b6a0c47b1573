#pragma once

#include <string>

namespace Tovak {

// With what a player joins a match server; it asks the backend whether they are right.
struct AuthenticationValues
{
    std::string username; // the backend's player id
    std::string token;    // a secret of the session: never log or store it
};

} // namespace Tovak
