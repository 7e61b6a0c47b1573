#include "backend/SessionDirectory.h"

#include "backend/Refusal.h"

#include <algorithm>

namespace Backend {

namespace {

constexpr auto longestSilence = std::chrono::seconds(15);
constexpr std::size_t mostFound = 20;

} // namespace

void SessionDirectory::Announce(const std::string& playerId, const AnnounceSessionRequest& request)
{
    const std::lock_guard lock(mutex);
    Keep(playerId, request);
}

OpenSessions SessionDirectory::FindOrAnnounce(const std::string& playerId,
                                              const AnnounceSessionRequest& request)
{
    const std::lock_guard lock(mutex);
    // His last one is over, or he wouldn't ask.
    std::erase_if(entries, [&](const Entry& entry) { return entry.playerId == playerId; });
    for (Entry& entry : entries)
        if (IsWanted(entry, request.properties)) {
            ++entry.session.players; // until its holder tells who came
            return {{entry.session}};
        }
    Keep(playerId, request);
    return {};
}

void SessionDirectory::Withdraw(const std::string& playerId, const WithdrawSessionRequest& request)
{
    const std::lock_guard lock(mutex);
    std::erase_if(entries, [&](const Entry& entry) {
        return entry.playerId == playerId && entry.session.name == request.name;
    });
}

OpenSessions SessionDirectory::Find(const FindSessionsRequest& request)
{
    const std::lock_guard lock(mutex);
    OpenSessions found;
    for (const Entry& entry : entries)
        if (found.sessions.size() < mostFound && IsWanted(entry, request.properties))
            found.sessions.push_back(entry.session);
    return found;
}

void SessionDirectory::Keep(const std::string& playerId, const AnnounceSessionRequest& request)
{
    const Time now = clock();
    std::erase_if(entries, [&](const Entry& entry) {
        const bool isReplaced = entry.playerId == playerId && entry.session.name != request.name;
        return isReplaced || now - entry.heard > longestSilence;
    });
    auto entry = std::ranges::find(entries, request.name, [](const Entry& e) { return e.session.name; });
    if (entry == entries.end())
        entry = entries.insert(entry, Entry{playerId, {}, {}, now});
    else if (entry->playerId != playerId)
        throw Refusal(NameNotAvailable, "Another player holds a session of this name");
    entry->properties = request.properties;
    entry->session = {request.name, request.address, request.port, request.players, request.mostPlayers};
    entry->heard = now;
}

bool SessionDirectory::IsWanted(const Entry& entry, const Texts& properties) const
{
    return clock() - entry.heard <= longestSilence && entry.session.players < entry.session.mostPlayers &&
           entry.properties == properties;
}

} // namespace Backend
