#pragma once

#include "engine/scene/Component.h"
#include "engine/text/Localization.h"
#include "game/core/StateMachine.h"
#include "game/multiplayer/session/MultiplayerStateType.h"

namespace Tovak {

class GameModeConfig;

using MultiplayerStateMachine = StateMachine<MultiplayerStateType>;

// Blackboard keys of the match flow.
inline constexpr const char* RETURN_TO_HUB = "ReturnToHub"; // std::function<void()>
inline constexpr const char* GAME_MODE_CONFIG = "gameModeConfig";

// Holds what belongs to the online match. There are no matches yet: a search says so and brings the
// player home.
class MultiplayerManager : public Engine::Component
{
public:
    static MultiplayerManager* Instance(); // the last one created
    void OnCreated() override;
    void Describe(Engine::Fields& fields) override;

    MultiplayerStateMachine::States GetMultiplayerStates(MultiplayerStateMachine& stateMachine);
    std::shared_ptr<GameModeConfig> CurrentGameModeConfig;

    void _Reset() {}
    void Exit(std::function<void()> OnCompleted, bool isManual);

private:
    Engine::LocalizedText laterText;
};

} // namespace Tovak
