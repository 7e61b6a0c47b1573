#include "backend/RemoteConnection.h"

#include "backend/Json.h"

#include <httplib.h>

namespace Backend {

namespace {

constexpr auto connectionPatience = std::chrono::seconds(3);
constexpr auto answerPatience = std::chrono::seconds(6);

// Shorter than the server keeps an idle connection: a call sent while it closes would be lost.
constexpr auto reusableFor = std::chrono::seconds(1);

} // namespace

RemoteConnection::RemoteConnection(const std::string& address)
    : http(std::make_unique<httplib::Client>(address))
{
    http->set_keep_alive(true);
    http->set_tcp_nodelay(true);
    http->set_connection_timeout(connectionPatience);
    http->set_read_timeout(answerPatience);
    http->set_write_timeout(answerPatience);
}

RemoteConnection::~RemoteConnection() = default;

Result RemoteConnection::Send(const Call& call, Reply& reply)
{
    if (!http->is_valid())
        return {ServiceUnavailable, "The backend's address isn't valid", {}};
    const auto now = std::chrono::steady_clock::now();
    if (now - lastUse > reusableFor)
        http->stop();

    httplib::Headers headers = {{"Sequence", std::to_string(call.sequence)}};
    if (!call.ticket.empty())
        headers.emplace("Authorization", "Bearer " + call.ticket);
    const httplib::Result answer = http->Post("/" + std::string(NameOf(call.GetOperation())), headers,
                                              EncodeRequest(call.request), "application/json");
    lastUse = std::chrono::steady_clock::now();
    if (!answer)
        return {
            ServiceUnavailable, "The backend can't be reached: " + httplib::to_string(answer.error()), {}};
    Result result;
    if (!DecodeAnswer(answer->body, result, reply))
        return {ServiceUnavailable,
                "The backend answered with HTTP status " + std::to_string(answer->status),
                {}};
    return result;
}

} // namespace Backend
