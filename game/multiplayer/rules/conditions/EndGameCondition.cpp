#include "game/multiplayer/rules/conditions/EndGameCondition.h"

namespace Tovak {

void EndGameCondition::Init(const Engine::Trackable* owner, PlayerHandler OnHasBeenReached)
{
    OnPlayerEndGameConditionReached.Add(owner, std::move(OnHasBeenReached));
}

void EndGameCondition::InvokePlayerEndConditionReached(Engine::PlayerRef player)
{
    OnPlayerEndGameConditionReached(player, *this);
}

} // namespace Tovak
