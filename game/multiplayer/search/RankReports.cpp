#include "game/multiplayer/search/RankReports.h"

#include "backend/Client.h"
#include "backend/HostConnection.h"
#include "engine/content/EnumNames.h"
#include "engine/content/Json.h"
#include "engine/files/Files.h"
#include "engine/log/Log.h"
#include "game/multiplayer/host/HostedMatch.h"
#include "game/online/BackendConnection.h"

#include <filesystem>

using namespace Engine;

namespace Tovak {

namespace {

constexpr const char* Ending = ".json";

// Else it is the backend that can't take any now, or doesn't know this server's key.
bool IsAboutTheReport(int refusal)
{
    return refusal == Backend::AccountNotFound || refusal == Backend::LeaderboardNotFound ||
           refusal == Backend::InvalidRequest;
}

struct Report : Backend::AddRankPointsRequest
{
    void Describe(Fields& f)
    {
        f("ladder", statisticName)("player", playerId)("points", points)("match", matchId);
    }
};

} // namespace

RankReports::RankReports(std::string folder) : folder_(std::move(folder))
{
    std::filesystem::create_directories(folder_);
}

void RankReports::Add(const std::string& backendId, int points, RankName rankName)
{
    const HostedMatch* const match = HostedMatch::Current();
    if (!match)
        return Log::Info("Matches held by players don't count for the ranking");
    const Report report{{std::string(NameOf(rankName)), backendId, points, match->Id()}};
    const std::string file = match->ReportsFolder() + "/" + match->Id() + "-" + backendId + Ending;
    if (!Files::Write(file, JsonRecord::Write(report))) // the disk is full, but the backend may be there
        BackendConnection::Client().Send(Backend::AddRankPointsRequest(report));
}

// The backend counts a player once for each match, so one whose answer was lost can be sent again.
bool RankReports::Send(const Backend::HostConnection& backend) const
{
    for (const std::string& file : Files::Find(folder_, Ending)) {
        Report report;
        if (!JsonRecord::Read(Files::Read(file).value_or(""), report)) {
            Files::KeepAside(file);
            continue;
        }
        const Backend::Result result = backend.AddRankPoints(report);
        if (!result.Succeeded() && !IsAboutTheReport(result.code))
            return false;
        if (!result.Succeeded())
            Log::Error("The " + std::to_string(report.points) + " rank points of " + report.playerId +
                       " were refused: " + Backend::NameOf(result.code));
        std::error_code stays; // then it is sent again, and not counted
        std::filesystem::remove(file, stays);
    }
    return true;
}

} // namespace Tovak
