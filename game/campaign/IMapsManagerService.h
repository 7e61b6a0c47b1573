#pragma once

#include "engine/scene/Routine.h"
#include "game/campaign/Difficulty.h"
#include "game/core/IService.h"

#include <functional>
#include <memory>
#include <vector>

namespace Engine {
class Scene;
}

namespace Tovak {

class LevelData;
class MapInfo;
class MapRoot;
class RewardsConfig;

// Which levels there are, which map is loaded, and which of its sub-maps is played.
class IMapsManagerService : public IService
{
public:
    using MapLoaded = std::function<void(Engine::Scene&)>;
    using MapUnloaded = std::function<void()>;

    virtual std::shared_ptr<MapInfo> ActiveMapInfo() const = 0; // none before the first load
    // Unloads the current map first. Variation -1 is the manager's choice.
    virtual Engine::Routine LoadSceneFromMapInfoRoutine(std::shared_ptr<MapInfo> mapInfo,
                                                        MapLoaded OnMapLoaded, MapUnloaded OnMapUnload,
                                                        int mapVariationIndex = -1) = 0;
    virtual Engine::Routine ReloadCurrentMap(MapLoaded OnMapLoaded, MapUnloaded OnMapUnload) = 0;
    virtual Engine::Routine SetActiveMapAndUnloadPrevious(std::shared_ptr<MapInfo> mapInfo,
                                                          MapUnloaded OnMapUnload) = 0;
    virtual bool IsHub() const = 0; // also while no map is loaded
    virtual bool IsTutorial() const = 0;
    virtual void SetMainSceneAsActive() = 0;
    virtual void SetCurrentSceneAsActive() = 0;

    virtual int CurrentSubMapIndex() const = 0;
    virtual int GetSubMapsCount() const = 0;
    virtual bool IsBossMap() const = 0; // the last sub-map
    virtual void SetActiveNextSubMap() = 0;
    virtual void SetActiveSubMap(int index) = 0;
    virtual void DisablePreviousSubMap() = 0;
    virtual MapRoot& GetCurrentMapRoot() const = 0;
    virtual const std::vector<MapRoot*>& GetMapRootsOrdered() const = 0;

    // Level indexes run through all difficulties.
    virtual int LastLevelIndex() const = 0;
    virtual int LastUnlockedLevelIndex() const = 0;
    virtual int SelectedLevelIndex() const = 0;
    virtual void SetSelectedLevelIndex(int index) = 0;
    virtual void OnCurrentMapCompleted() = 0;
    virtual std::shared_ptr<MapInfo> GetSelectedMapInfo() const = 0;
    virtual std::shared_ptr<LevelData> GetSelectedLevelData() const = 0;
    virtual std::shared_ptr<LevelData> GetLevelData(int index) const = 0;
    virtual Difficulty SelectedLevelDifficulty() const = 0;
    virtual int LevelsCountPerDifficulty() const = 0;
    virtual Difficulty GetMaxAvailableDifficulty() const = 0;
    virtual Difficulty GetDifficultyFromLevel(int levelIndex) const = 0;
    virtual void SetLastUnlockedMapIndex(int index) = 0; // never lowers it
    virtual std::shared_ptr<RewardsConfig> GetCurrentDifficultyRewardConfig() const = 0;
    virtual std::shared_ptr<LevelData> GetLevelDataFromIndex(int index) const = 0; // of the first difficulty
};

} // namespace Tovak
