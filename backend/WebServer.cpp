#include "backend/WebServer.h"

#include <httplib.h>

namespace Backend {

std::string AskWebServer(const std::string& address, std::chrono::seconds patience)
try {
    const std::size_t scheme = address.find("://");
    const std::size_t path = address.find('/', scheme == std::string::npos ? 0 : scheme + 3);
    httplib::Client http(address.substr(0, path));
    http.set_connection_timeout(patience);
    http.set_read_timeout(patience);
    const httplib::Result answer = http.Get(path == std::string::npos ? "/" : address.substr(path));
    if (!answer)
        return httplib::to_string(answer.error());
    return answer->status < 400 ? "" : "HTTP status " + std::to_string(answer->status);
} catch (const std::exception& fault) { // an address that isn't one
    return fault.what();
}

} // namespace Backend
