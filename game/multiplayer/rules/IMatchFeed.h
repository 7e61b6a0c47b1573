#pragma once

#include "engine/scene/Event.h"
#include "game/core/IService.h"
#include "game/multiplayer/rules/KillData.h"

#include <string>

namespace Tovak {

// What the running match tells the screen of a fight. Each match brings its own.
class IMatchFeed : public IService
{
public:
    struct Player
    {
        std::string UserName;
        uint8_t Team = 0;
    };
    virtual Engine::Event<const KillData&>& Kills() = 0;
    virtual Engine::Event<uint8_t>& RoundEnds() = 0;              // with the winning team, 255 for a draw
    virtual Engine::Event<>& End() = 0;                           // for who plays here
    virtual bool HasWon() const = 0;                              // he, once it is over
    virtual Player GetPlayer(Engine::PlayerRef player) const = 0; // also one who has left
    virtual std::string RivalName() const = 0;                    // of who plays here, in a duel
    virtual Engine::PlayerRef CurrentPlayer() const = 0;          // who plays here
};

} // namespace Tovak
