#pragma once

#include "engine/scene/Component.h"

namespace Tovak {

// What the shared code of combat and items asks for, in a world without the main scene: a match server's,
// or a peer's in a test. In a player's game all of it is there already.
class MatchStage : public Engine::Component
{
public:
    static constexpr int CreationOrder = -1000;
    void OnCreated() override { Set(); }
    static void Set(); // once
};

} // namespace Tovak
