/*
 * Translates between queue types and backend names by walking one small table, so both directions
 * agree. Debug queues have no row: they give an empty name, and their names give NO_QUEUE.
 */
#include "game/multiplayer/search/MatchMakingQueueNames.h"

#include <array>
#include <utility>

namespace Tovak {

namespace {

// The 5 must match the rows: one row short would leave {NO_QUEUE, nullptr}, a null text for the
// comparison by name.
constexpr std::array<std::pair<MatchMakingQueueType, const char*>, 5> names = {{
    {MatchMakingQueueType::Q_1v1, MatchMakingQueueNames::Q_1v1},
    {MatchMakingQueueType::Q_3v3, MatchMakingQueueNames::Q_3v3},
    {MatchMakingQueueType::Q_FREE_FOR_ALL, MatchMakingQueueNames::Q_FREE_FOR_ALL},
    {MatchMakingQueueType::Q_SURVIVAL, MatchMakingQueueNames::Q_SURVIVAL},
    {MatchMakingQueueType::Q_1v1_Test, MatchMakingQueueNames::Q_1v1_Test},
}};

} // namespace

std::string MatchMakingQueueNames::GetQueueName(MatchMakingQueueType type)
{
    for (const auto& [queue, name] : names)
        if (queue == type)
            return name;
    return "";
}

MatchMakingQueueType MatchMakingQueueNames::GetQueueTypeFromName(const std::string& name)
{
    for (const auto& [queue, queueName] : names)
        if (queueName == name)
            return queue;
    return MatchMakingQueueType::NO_QUEUE;
}

} // namespace Tovak
