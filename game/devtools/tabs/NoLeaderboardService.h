#pragma once

#include "engine/scene/Component.h"
#include "game/devtools/tabs/ILeaderboardService.h"

namespace Tovak {

// Where the platform has no leaderboards.
class NoLeaderboardService : public Engine::Component, public ILeaderboardService
{
public:
    OnlineServiceType ServiceType() const override { return OnlineServiceType::LEADERBOARD; }
    bool IsInitialized() const override { return true; }
    int InitializedStatusCode() const override { return 2; }
    void Init() override { initSucceed_({*this}); }
    Engine::Event<const OnlineServiceRequestInitEventArgs&>& OnInitSucceed() override { return initSucceed_; }
    Engine::Event<const OnlineServiceRequestInitEventArgs&>& OnInitFailed() override { return initFailed_; }

    void ReportScore(int64_t, const std::string&, std::function<void(bool)>) override {}
    bool LoadLocalUserScore(const std::string&,
                            std::function<void(const std::string&, const LeaderboardScore&)>,
                            std::function<void()>) override
    {
        return false;
    }
    bool LoadScores(const std::string&, int, int, LeaderboardTimeScope, LeaderboardUserScope,
                    std::function<void(const std::string&, const std::vector<LeaderboardScore>&)>,
                    std::function<void()>) override
    {
        return false;
    }
    bool GetDisplayNames(std::function<void(const std::vector<LeaderboardUser>&)> OnUsersLoaded,
                         const std::vector<std::string>&) override
    {
        if (OnUsersLoaded)
            OnUsersLoaded({});
        return false;
    }
    std::string GetUserDisplayName() const override { return {}; }

private:
    Engine::Event<const OnlineServiceRequestInitEventArgs&> initSucceed_, initFailed_;
};

} // namespace Tovak
