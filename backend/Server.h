#pragma once

#include <filesystem>
#include <memory>
#include <string>

namespace Backend {

// Answers many players over HTTP: POST /<operation> with a JSON body and the session ticket as bearer token.
class Server
{
public:
    explicit Server(const std::filesystem::path& databaseFile);
    ~Server();

    // Port 0 takes any free one. Returns the port, or 0 when it can't be had.
    int Bind(const std::string& host, int port);

    void Run();  // until stopped
    void Stop(); // from any thread

private:
    struct Parts;
    std::unique_ptr<Parts> parts;
};

} // namespace Backend
