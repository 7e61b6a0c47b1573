#pragma once

#include "engine/scene/Component.h"
#include "game/multiplayer/avatar/weapons/Loadout.h"

namespace Tovak {

// What the shared code of combat and items asks for, in a world without the main scene: a match server's,
// or a peer's in a test. In a player's game all of it is there already.
class MatchStage : public Engine::Component
{
public:
    static constexpr int CreationOrder = -1000;
    void OnCreated() override { Set(); }
    static void Set();           // once
    static Loadout OwnLoadout(); // of a player without a hero of his own: in tests
    static void SetLoadout(Loadout own);
};

} // namespace Tovak
