/*
 * Turns a join request into bytes and back; Write and Read must keep the fields in the same order.
 */
#include "engine/net/match/JoinRequest.h"

#include "engine/net/CallStream.h"

namespace Engine {

namespace {

constexpr size_t LongestText = 256;

} // namespace

std::vector<uint8_t> JoinRequest::Write() const
{
    std::vector<uint8_t> message;
    CallWriter writer(message);
    writer.Put(layout);
    writer.Put(sessionName);
    writer.Put(playerId);
    writer.Put(token);
    return message;
}

std::optional<JoinRequest> JoinRequest::Read(std::span<const uint8_t> message)
{
    JoinRequest request;
    CallReader reader(message);
    reader.Take(request.layout);
    for (std::string* text : {&request.sessionName, &request.playerId, &request.token}) {
        reader.Take(*text);
        // A text of 256 bytes passes; one of 257, or a message that breaks off, gives none.
        if (!reader.IsSound() || text->size() > LongestText)
            return std::nullopt;
    }
    // Bytes left over mean that it is something else.
    return reader.IsAtEnd() ? std::optional(std::move(request)) : std::nullopt;
}

} // namespace Engine
