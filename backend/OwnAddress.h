#pragma once

#include <string>

namespace Backend {

// This machine's IPv4 address on the way to a server, such as "http://192.168.0.2:8750": the one at which its
// neighbours reach it. Without a server, the one on the way to the internet. Empty without a network.
std::string OwnAddress(const std::string& server);

} // namespace Backend
