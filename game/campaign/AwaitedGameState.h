#pragma once

#include "engine/text/Localization.h"
#include "game/core/IState.h"

#include <functional>

namespace Tovak {

// Stands where a part of the game will: says that it comes later, and moves on.
class AwaitedGameState : public IState
{
public:
    AwaitedGameState(Engine::LocalizedText message, std::function<void()> MoveOn)
        : message(std::move(message)), MoveOn(std::move(MoveOn))
    {
    }
    void OnEnter() override;

private:
    Engine::LocalizedText message;
    std::function<void()> MoveOn;
};

} // namespace Tovak
