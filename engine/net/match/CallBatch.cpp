/*
 * Packs calls into messages of limited length and hands them on reliably, in the order they were
 * added, leaving the batch empty.
 */
#include "engine/net/match/CallBatch.h"

#include "engine/net/CallStream.h"
#include "engine/net/match/MatchPeer.h"

#include <utility>

namespace Engine {

void CallBatch::Add(const std::vector<uint8_t>& call)
{
    constexpr size_t Longest = 3000;
    // A call longer than the limit still goes out, in a message of its own.
    if (messages_.empty() || messages_.back().size() + call.size() > Longest)
        messages_.push_back({static_cast<uint8_t>(MessageKind::Calls)});
    CallWriter(messages_.back()).Put(call);
}

void CallBatch::SendOver(NetworkLine& line, uint32_t end)
{
    for (const auto& message : std::exchange(messages_, {}))
        line.Send(end, message, true);
}

} // namespace Engine
