#pragma once

#include "game/campaign/IMapsManagerService.h"

#include <stdexcept>

namespace Tovak {

// One map, which is loaded already. Derive from it to add what a test needs.
struct FakeMapsManagerService : IMapsManagerService
{
    std::shared_ptr<MapInfo> map;
    int subMap = 0, selected = 0, unlocked = 0;
    bool hub = false, tutorial = false;

    std::shared_ptr<MapInfo> ActiveMapInfo() const override { return map; }
    Engine::Routine LoadSceneFromMapInfoRoutine(std::shared_ptr<MapInfo> mapInfo, MapLoaded, MapUnloaded,
                                                int) override
    {
        map = mapInfo;
        co_return;
    }
    Engine::Routine ReloadCurrentMap(MapLoaded, MapUnloaded) override { co_return; }
    Engine::Routine SetActiveMapAndUnloadPrevious(std::shared_ptr<MapInfo> mapInfo, MapUnloaded) override
    {
        map = mapInfo;
        co_return;
    }
    bool IsHub() const override { return hub; }
    bool IsTutorial() const override { return tutorial; }
    void SetMainSceneAsActive() override {}
    void SetCurrentSceneAsActive() override {}
    int CurrentSubMapIndex() const override { return subMap; }
    int GetSubMapsCount() const override { return 4; }
    bool IsBossMap() const override { return subMap == 3; }
    void SetActiveNextSubMap() override { ++subMap; }
    void SetActiveSubMap(int index) override { subMap = index; }
    void DisablePreviousSubMap() override {}
    MapRoot& GetCurrentMapRoot() const override { throw std::logic_error("this map has no roots"); }
    const std::vector<MapRoot*>& GetMapRootsOrdered() const override { return roots; }
    int LastLevelIndex() const override { return 11; }
    int LastUnlockedLevelIndex() const override { return unlocked; }
    int SelectedLevelIndex() const override { return selected; }
    void SetSelectedLevelIndex(int index) override { selected = index; }
    void OnCurrentMapCompleted() override {}
    std::shared_ptr<MapInfo> GetSelectedMapInfo() const override { return map; }
    std::shared_ptr<LevelData> GetSelectedLevelData() const override { return nullptr; }
    std::shared_ptr<LevelData> GetLevelData(int) const override { return nullptr; }
    Difficulty SelectedLevelDifficulty() const override { return Difficulty::NORMAL; }
    int LevelsCountPerDifficulty() const override { return 4; }
    Difficulty GetMaxAvailableDifficulty() const override { return Difficulty::NORMAL; }
    Difficulty GetDifficultyFromLevel(int) const override { return Difficulty::NORMAL; }
    void SetLastUnlockedMapIndex(int index) override { unlocked = std::max(unlocked, index); }
    std::shared_ptr<RewardsConfig> GetCurrentDifficultyRewardConfig() const override { return nullptr; }
    std::shared_ptr<LevelData> GetLevelDataFromIndex(int) const override { return nullptr; }

private:
    std::vector<MapRoot*> roots;
};

} // namespace Tovak
