#include "engine/net/Entrance.h"

namespace Engine {

void Entrance::Open(const StartArgs& args, std::function<void(Way)> answer)
{
    Way way;
    way.reason = line_ ? EndReason::Ok : EndReason::SessionNotFound;
    way.line = std::move(line_);
    way.isServer = args.mode != StartMode::Client;
    answer(std::move(way));
}

std::vector<uint8_t> Entrance::Introduction(const StartArgs&)
{
    return {};
}

void Entrance::Admit(std::span<const uint8_t>, std::function<void(Answer)> answer)
{
    answer({});
}

} // namespace Engine
