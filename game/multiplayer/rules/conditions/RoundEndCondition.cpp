/*
 * Init drops earlier handlers before adding its own, so repeating it replaces the listener.
 */
#include "game/multiplayer/rules/conditions/RoundEndCondition.h"

namespace Tovak {

void RoundEndCondition::Init(const Engine::Trackable* owner, std::function<void(uint8_t)> handler)
{
    OnReached.Clear();
    OnReached.Add(owner, std::move(handler));
}

} // namespace Tovak
