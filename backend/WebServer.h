#pragma once

#include <chrono>
#include <string>

namespace Backend {

// Asks any web server for an address and waits. Returns why no answer came; empty when one did. A server
// behind https must show a valid certificate.
std::string AskWebServer(const std::string& address, std::chrono::seconds patience);

} // namespace Backend
