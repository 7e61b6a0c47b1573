/*
 * Remembers the map index and variation from the latest game info and, on StartProcess, loads that
 * map in a coroutine and reports the outcome through the stored callback. The info must arrive
 * before StartProcess, as nothing here waits for it: an index still at -1 fails at once. Abort and
 * _Reset drop the callback, so an interrupted load reports nothing.
 */
#include "game/multiplayer/session/loading/NetworkSceneSyncer.h"

#include "engine/log/Log.h"
#include "game/campaign/IMapsManagerService.h"
#include "game/campaign/MapInfo.h"
#include "game/core/ServiceProvider.h"
#include "game/core/camera/ICameraService.h"
#include "game/multiplayer/rules/GameModeConfig.h"
#include "game/multiplayer/session/MultiplayerManager.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<NetworkSceneSyncer> registration("NetworkSceneSyncer");
constexpr int NoVariation = 255;

} // namespace

void NetworkSceneSyncer::OnCreated()
{
    Find<MultiplayerManager>()->OnGameInfoUpdated.Add(this, &NetworkSceneSyncer::OnGameInfoUpdated);
}

void NetworkSceneSyncer::OnGameInfoUpdated(const GameInfo& info)
{
    Log::Info("ON map info update map info index-> " + std::to_string(info.MapIndex) + " var index -> " +
              std::to_string(info.MapVariation));
    selectedMapIndex = info.MapIndex;
    // The value 255 stands for no variation and is kept as -1, while a 3 stays 3.
    mapVariationIndex = info.MapVariation == NoVariation ? -1 : info.MapVariation;
}

void NetworkSceneSyncer::StartProcess(Finished finished)
{
    OnProcessFinished = std::move(finished);
    // Ends a load left from an earlier start, which would otherwise answer through the new
    // callback.
    processRoutine.Stop();
    const std::string index = std::to_string(selectedMapIndex);
    Log::Info("Starting map syncer process for map index " + index + " variation " +
              std::to_string(mapVariationIndex));
    const GameModeConfig& mode = *Find<MultiplayerManager>()->CurrentGameModeConfig;
    // The sign is tested before the cast, because -1 would become 65535 and be looked up like a
    // real index.
    selectedMapInfo =
        selectedMapIndex < 0 ? nullptr : mode.GetMapInfoWithIndex(static_cast<uint16_t>(selectedMapIndex));
    if (!selectedMapInfo) {
        Log::Error("Invalid map info with index-> " + index);
        return OnProcessFinished(*this, false);
    }
    Log::Info("Selected map index -> " + index + "  mapInfo-> " + selectedMapInfo->sceneName);
    processRoutine = StartRoutine(LoadMap());
}

Routine NetworkSceneSyncer::LoadMap()
{
    bool isLoaded = true;
    try {
        auto& maps = Service<IMapsManagerService>();
        const IMapsManagerService::MapLoaded onLoaded;
        const IMapsManagerService::MapUnloaded onUnloaded;
        co_await maps.LoadSceneFromMapInfoRoutine(selectedMapInfo, onLoaded, onUnloaded, mapVariationIndex);
        // The camera is optional: without the service or a config the load still counts as a
        // success.
        if (auto* camera = ServiceProvider::FindService<ICameraService>();
            camera && selectedMapInfo->cameraConfig)
            camera->FollowAs(*selectedMapInfo->cameraConfig);
    } catch (...) {
        // Exceptions end here, so the waiting side is told false instead of getting no answer.
        Log::Failure("loading an arena", std::current_exception());
        isLoaded = false;
    }
    Log::Info("Load map finished!");
    if (OnProcessFinished)
        OnProcessFinished(*this, isLoaded);
}

void NetworkSceneSyncer::Abort()
{
    OnProcessFinished = nullptr;
    processRoutine.Stop();
}

void NetworkSceneSyncer::_Reset()
{
    selectedMapIndex = mapVariationIndex = -1;
    selectedMapInfo = nullptr;
    Abort();
}

} // namespace Tovak
