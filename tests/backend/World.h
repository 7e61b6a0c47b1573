/*
 * Gives backend tests a temporary folder, a server of their own and blocking ways to question a
 * client. Send takes a callback, Wait and then Poll follow, and the caller gets what the callback
 * stored in a local variable.
 */
#pragma once

#include "backend/Client.h"
#include "backend/Server.h"

#include <cstdlib>
#include <filesystem>
#include <stdexcept>

// A folder that goes when the test ends.
struct TemporaryFolder
{
    TemporaryFolder()
    {
        // In memory where possible: what a killed process has written is there all the same.
        const std::filesystem::path memory = "/dev/shm";
        const auto parent = std::filesystem::exists(memory) ? memory : std::filesystem::temp_directory_path();
        std::string name = (parent / "backend-XXXXXX").string();
        // mkdtemp writes the chosen letters over the six X's, so the name has to be a writable
        // string.
        if (!mkdtemp(name.data()))
            throw std::runtime_error("No temporary folder");
        path = name;
    }
    ~TemporaryFolder() { std::filesystem::remove_all(path); }

    std::filesystem::path path;
};

struct RunningServer
{
    explicit RunningServer(const std::filesystem::path& databaseFile) : server(databaseFile) {}

    Backend::Server server;
    // Port 0 lets the system pick a free one. The server must stay declared above, as this
    // initialiser starts it.
    int port = server.Start("127.0.0.1", 0);
};

template <class Reply> struct Heard
{
    int code = -1; // no answer
    Reply reply;
    Backend::Result result;
};

// Asks and waits for the answer.
template <Backend::HasReply Asked> Heard<typename Asked::Reply> Ask(Backend::Client& client, Asked request)
{
    Heard<typename Asked::Reply> heard;
    client.Send(std::move(request), [&](const Backend::Result& result, const typename Asked::Reply& reply) {
        heard = {result.code, reply, result};
    });
    client.Wait();
    client.Poll();
    return heard;
}

// Requests that satisfy HasReply go to the constrained overload above; the others land here. A
// callback that hasn't run by the end of Poll leaves -1.
template <class Asked> int Ask(Backend::Client& client, Asked request)
{
    int code = -1;
    client.Send(std::move(request), [&](const Backend::Result& result) { code = result.code; });
    client.Wait();
    client.Poll();
    return code;
}

inline Backend::AccountInfo AccountOf(Backend::Client& client)
{
    Backend::AccountInfo info;
    client.Send(Backend::GetAccountInfoRequest(),
                [&](const Backend::Result&, const Backend::AccountInfo& reply) { info = reply; });
    client.Wait();
    client.Poll();
    return info;
}
