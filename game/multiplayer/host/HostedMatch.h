#pragma once

#include "backend/MatchRequests.h"
#include "engine/scene/System.h"

#include <functional>

namespace Tovak {

// The match for which this process was started, as the backend ordered it. The backend hears that it is
// open, and that it ended; players are sent to it in between.
class HostedMatch : public Engine::System
{
public:
    struct Order
    {
        Backend::MatchToStart match;
        std::string address;       // where players reach it
        double longestSeconds = 0; // then it ends, whatever is going on
        std::string reportsFolder; // see RankReports
    };

    // None in a player's game.
    static HostedMatch* Current();
    // Begins the mode that is ordered; raises when there is none of this name.
    static void Begin(Order order);

    const std::string& Id() const { return order_.match.matchId; }
    const std::string& Mode() const { return order_.match.mode; }
    int Port() const { return order_.match.port; }
    const std::vector<std::string>& PlayerIds() const { return order_.match.playerIds; }
    std::string SessionName() const; // under which players look for it
    const std::string& ReportsFolder() const { return order_.reportsFolder; }

    // Once players can join: from now on they are sent here.
    void SetOpen();
    void End();

    void BeginFrame() override;

private:
    void Renew();

    Order order_;
    bool isOpen_ = false, isConfirmed_ = false;
    double renewed_ = 0;
};

// Makes a mode that isn't the game's own known to match servers, under the name that the backend's queues
// use. It prepares the world, opens the session and tells the match so; frames follow until the match ends.
// What content describes by a GameModeConfig needs none of it.
struct RegisterHostedMode
{
    RegisterHostedMode(std::string name, std::function<void(HostedMatch&)> begin);
};

} // namespace Tovak
