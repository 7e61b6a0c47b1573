#pragma once

#include "engine/net/Runner.h"
#include "game/multiplayer/session/NetworkSession.h"

#include <algorithm>
#include <set>

namespace Tovak {

// Who plays with whom; teams in the order in which they were met.
class Teams
{
public:
    struct Team
    {
        uint8_t number = 0;
        std::set<Engine::PlayerRef> players;
    };

    Teams() = default;
    explicit Teams(const NetworkSession& session)
    {
        for (const auto& [player, data] : session.PlayerList.Entries()) {
            if (!Find(data.Team))
                teams.push_back({data.Team, {}});
            Find(data.Team)->players.insert(player);
        }
    }

    auto begin() const { return teams.begin(); }
    auto end() const { return teams.end(); }
    Team* Find(uint8_t number)
    {
        const auto found = std::ranges::find(teams, number, &Team::number);
        return found == teams.end() ? nullptr : &*found;
    }

private:
    std::vector<Team> teams;
};

// 0 on a match server, which has no player.
inline uint8_t TeamOfLocalPlayer(const NetworkSession& session)
{
    const auto data = session.PlayerList.Find(session.GetRunner().LocalPlayer());
    return data ? data->Team : uint8_t{0};
}

} // namespace Tovak
