/*
 * Carries the reports of the end conditions to whoever runs the match: Init adds the handler, and
 * each report passes on the player together with the condition that made it.
 */
#include "game/multiplayer/rules/conditions/EndGameCondition.h"

#include "game/core/ServiceProvider.h"
#include "game/multiplayer/session/IMatchScreens.h"
#include "game/multiplayer/session/MultiplayerManager.h"
#include "game/multiplayer/session/NetworkSession.h"

namespace Tovak {

void EndGameCondition::Init(const Engine::Trackable* owner, PlayerHandler OnHasBeenReached)
{
    OnPlayerEndGameConditionReached.Add(owner, std::move(OnHasBeenReached));
}

void EndGameCondition::InvokePlayerEndConditionReached(Engine::PlayerRef player)
{
    OnPlayerEndGameConditionReached(player, *this);
}

void EndGameCondition::ReportEverybody()
{
    // Without a session nobody is reported.
    if (const NetworkSession* session = MultiplayerManager::Instance()->Session())
        for (const auto& [player, data] : session->PlayerList.Entries())
            InvokePlayerEndConditionReached(player);
}

IMatchScreens* EndGameCondition::Screens() const
{
    // Null also when showUI is off, so callers test the pointer even where screens exist.
    return showUI ? ServiceProvider::FindService<IMatchScreens>() : nullptr;
}

} // namespace Tovak
