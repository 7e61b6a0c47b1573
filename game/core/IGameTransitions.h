#pragma once

#include "game/core/GameStateType.h"
#include "game/core/IService.h"

#include <memory>

namespace Tovak {

class GameModeConfig;
class MapInfo;

// What the screens' buttons ask of the game: to go from one of its states to another.
class IGameTransitions : public IService
{
public:
    virtual void OnMapInfoSelected(std::shared_ptr<MapInfo> mapInfo) = 0;
    virtual void OnNextButton() = 0;
    virtual void OnReplay() = 0;
    virtual void OnReturnToHubButtonHandler() = 0;
    virtual void OnMPGameModeSelected(std::shared_ptr<GameModeConfig> mode) = 0;
    virtual void OnMultiAgainButton() = 0;
    virtual void GoToHubState() = 0; // without loading it

    virtual GameStateType CurrentState() const = 0;
    virtual bool CheatsOn() const = 0;
};

} // namespace Tovak
