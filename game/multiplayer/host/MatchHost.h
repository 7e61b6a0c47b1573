#pragma once

#include "backend/HostConnection.h"
#include "game/multiplayer/search/RankReports.h"

#include <deque>
#include <map>
#include <optional>
#include <string>
#include <sys/types.h>

namespace Tovak {

// Runs the backend's matches on this machine, each in a process of its own: one that fails takes no other
// with it. They are forked from this one, which has read the content once and for all, and must have no
// threads.
class MatchHost
{
public:
    struct Settings
    {
        std::string backend;
        std::string serverKey;
        std::string address; // where players reach this machine
        std::string region;
        int firstPort = 0; // answers pings; the others are for matches
        int lastPort = 0;
        std::string folder; // of the matches' logs and data
        double longestMatchSeconds = 0;
        uint64_t seed = 0;
    };
    explicit MatchHost(Settings settings);

    // Returns the program's result: when it was told to end, and in the process of each match when that is
    // over. SIGTERM lets the matches come to their end first, SIGINT doesn't.
    int Run();

private:
    void AnswerPings();
    // The match that is this process's own, after a fork.
    std::optional<Backend::MatchToStart> Offer();
    std::vector<int> FreePorts() const;
    void Bury();
    void TellEnd(const Backend::MatchToStart& match);
    void SendReports();
    void EndMatches() const;
    int Play(const Backend::MatchToStart& match) const;

    Settings settings_;
    Backend::HostConnection backend_;
    RankReports reports_;
    std::deque<int> ports_; // the one used last is the last, so that its log stays for long
    std::map<pid_t, Backend::MatchToStart> matches_;
    pid_t pings_ = 0;
    int heard_ = Backend::Success; // the backend's last answer to an offer
    bool isBackendHere_ = true;
};

} // namespace Tovak
