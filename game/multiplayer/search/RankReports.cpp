#include "game/multiplayer/search/RankReports.h"

#include "backend/Client.h"
#include "engine/content/EnumNames.h"
#include "engine/log/Log.h"
#include "engine/scene/World.h"
#include "game/multiplayer/host/HostedMatch.h"
#include "game/online/BackendConnection.h"

namespace Tovak {

namespace {
constexpr double RetrySeconds = 2;
}

void RankReports::Add(const std::string& backendId, int points, RankName rankName)
{
    if (!HostedMatch::Current()) {
        Engine::Log::Info("Matches held by players don't count for the ranking");
        return;
    }
    auto& self = Engine::World::Get().System<RankReports>();
    self.reports_.push_back({backendId, points, rankName});
    if (!self.isUnderWay_)
        self.SendFirst();
}

bool RankReports::AreDone()
{
    return Engine::World::Get().System<RankReports>().reports_.empty();
}

void RankReports::BeginFrame()
{
    if (!reports_.empty() && !isUnderWay_ && Engine::World::Get().GetTime().Real() >= next_)
        SendFirst();
}

// The backend counts a player once for each match, so one whose answer was lost can be sent again.
void RankReports::SendFirst()
{
    isUnderWay_ = true;
    const auto answer = [this](const Backend::Result& result) {
        isUnderWay_ = false;
        if (result.code == Backend::ServiceUnavailable) {
            next_ = Engine::World::Get().GetTime().Real() + RetrySeconds;
            return;
        }
        if (!result.Succeeded())
            Engine::Log::Error("The rank points of " + reports_.front().backendId +
                               " were refused: " + Backend::NameOf(result.code));
        reports_.pop_front();
        if (!reports_.empty())
            SendFirst();
    };
    const Report& report = reports_.front();
    BackendConnection::Client().AddRankPoints({std::string(Engine::NameOf(report.rankName)), report.backendId,
                                               report.points, HostedMatch::Current()->Id()},
                                              answer);
}

} // namespace Tovak
