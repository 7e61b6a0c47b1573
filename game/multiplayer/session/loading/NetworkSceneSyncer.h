/*
 * Declares the component that turns the received map choice into a loaded scene, as one of the
 * processes that can be awaited and aborted.
 */
#pragma once

#include "engine/scene/Component.h"
#include "game/core/IResetable.h"
#include "game/multiplayer/session/loading/IAwaitableProcessHandler.h"

#include <memory>

namespace Tovak {

class MapInfo;
struct GameInfo;

// Loads the map that the server has chosen.
class NetworkSceneSyncer : public Engine::Component, public IResetable, public IAwaitableProcessHandler
{
public:
    void OnCreated() override;
    void StartProcess(Finished OnProcessFinished) override;
    void Abort() override;
    void _Reset() override;

    const std::shared_ptr<MapInfo>& SelectedMapInfo() const { return selectedMapInfo; } // once it loads

private:
    void OnGameInfoUpdated(const GameInfo& info);
    Engine::Routine LoadMap();

    // At -1 there is no map or no variation; StartProcess refuses a negative map index, while a
    // negative variation is passed on to the loader.
    int selectedMapIndex = -1, mapVariationIndex = -1;
    std::shared_ptr<MapInfo> selectedMapInfo;
    Finished OnProcessFinished;
    Engine::RoutineHandle processRoutine;
};

} // namespace Tovak
