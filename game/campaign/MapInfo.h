#pragma once

#include "engine/content/Asset.h"
#include "engine/scene/Ref.h"
#include "engine/scene/Routine.h"
#include "engine/text/Localization.h"
#include "game/campaign/MapLocation.h"
#include "game/core/assets/AssetReferenceWrapper.h"
#include "game/core/stats/StatKey.h"

namespace Engine {
class Scene;
class Sound;
} // namespace Engine

namespace Tovak {

class CameraConfig;
class SpawnerConfig;

// A playable place: the hub, a campaign level, the combat tutorial, an arena.
class MapInfo : public Engine::Asset
{
public:
    std::string sceneName;
    std::string mapName;
    Engine::LocalizedText localizedMapName;
    bool isMenu = false; // the hub
    bool isTutorial = false;
    bool UseLocalCamera = false; // the map brings a camera along
    AssetReferenceWrapper musicClipReference;
    float volume = 1;                                         // of its music
    std::vector<std::shared_ptr<SpawnerConfig>> spawnConfigs; // one for each of its spawners
    MapLocation mapLocation = MapLocation::NONE;
    std::shared_ptr<CameraConfig> cameraConfig;
    StatKey CompletedStatKey = StatKey::NONE;

    std::shared_ptr<Engine::Sound> GetMapAudio(); // none without music

    // Loads the map's scene beside the others and lays out its sub-maps. `mapVariationIndex` puts that
    // piece into the first one; -1 gives each sub-map but the boss's a different piece by chance.
    // A scene that can't be loaded raises.
    Engine::Routine LoadAsyncRoutine(std::function<void(Engine::Scene&)> OnMapLoadCompleted,
                                     int mapVariationIndex);
    Engine::Routine UnloadAsyncRoutine(Engine::Ref<Engine::Scene> scene, std::function<void()> OnUnload,
                                       bool unloadMapVariations);
    int GetRandomMapVariationIndex() const; // -1 without variations

    void Describe(Engine::Fields& fields) override;

private:
    Engine::Routine LoadScene(std::function<void(Engine::Scene&)> OnMapLoadCompleted);
    void PlaceFixedVariation(size_t index);
    void PlaceRandomVariations();
    static bool Place(AssetReferenceWrapper& piece, size_t subMap);

    std::vector<AssetReferenceWrapper> mapVariations; // layout pieces: templates
    AssetReferenceWrapper arenaReference;             // the last sub-map's
};

} // namespace Tovak
