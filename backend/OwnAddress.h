#pragma once

#include <string>

namespace Backend {

// This machine's IPv4 address on the way to a server, such as "http://192.168.0.2:8750": the one at which its
// neighbours reach it. Without a server, the one on the way to the internet. Without a network nobody else
// reaches it, and it is 127.0.0.1. Empty when there is no such server.
std::string OwnAddress(const std::string& server);

bool IsOnThisMachine(const std::string& server);

} // namespace Backend
