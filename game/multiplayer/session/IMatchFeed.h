#pragma once

#include "engine/scene/Event.h"
#include "game/core/IService.h"
#include "game/items/WeaponSubType.h"

#include <cstdint>
#include <string>

namespace Tovak {

// Somebody fell in a match. Players are told by their reference; 0 is nobody.
struct KillData
{
    int Killer = 0; // none when the arena itself did it
    int Target = 0;
    uint8_t WeaponSubTypeByte = 0;

    Tovak::WeaponSubType WeaponSubType() const
    {
        return static_cast<Tovak::WeaponSubType>(WeaponSubTypeByte);
    }
};

// What the running match tells the screen of a fight. Each match brings its own.
class IMatchFeed : public IService
{
public:
    struct Player
    {
        std::string UserName;
        uint8_t Team = 0;
    };
    virtual Engine::Event<const KillData&>& OnKillRender() = 0;
    virtual Engine::Event<uint8_t>& OnRoundFinished() = 0;   // with the winning team, 255 for a draw
    virtual Player GetPlayer(int playerReference) const = 0; // also one who has left
    virtual Player GetCurrentPlayer() const = 0;             // who plays here
};

} // namespace Tovak
