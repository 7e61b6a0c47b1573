/*
 * Declares a component that holds both the map being played and the player's progress through the
 * levels. Two kinds of index must be kept apart: a sub-map index is a place within the active map
 * and starts again at 0 with each scene loaded here, while a level index runs through all
 * difficulties, from 0 to LastLevelIndex(). Difficulty is not stored but derived from a level
 * index. The handlers take in map starts and deaths, and the save holds the two level indexes.
 */
#pragma once

#include "engine/scene/Component.h"
#include "game/campaign/IMapsManagerService.h"
#include "game/core/ISubscriber.h"
#include "game/core/events/CombatEvents.h"
#include "game/core/events/MapEvents.h"
#include "game/online/SavedRecord.h"

namespace Tovak {

class MapsManagerService : public Engine::Component,
                           public IMapsManagerService,
                           public SavedRecord,
                           public ISubscriber<OnMapStartEventArgs>,
                           public ISubscriber<OnDazuDeathEventArgs>,
                           public ISubscriber<OnBossDeathEventArgs>
{
public:
    // The saved form of the two level indexes. In spite of the field names, both run through all
    // difficulties, and the defaults put a new player at the first level.
    struct MapsSave
    {
        int selectedMapIndex = 0, lastUnlockedMapIndex = 0;
        void Describe(Engine::Fields& fields);
    };

    void OnStart() override;
    void Describe(Engine::Fields& fields) override;

    std::shared_ptr<MapInfo> ActiveMapInfo() const override { return activeMapInfo; }
    Engine::Routine LoadSceneFromMapInfoRoutine(std::shared_ptr<MapInfo> mapInfo, MapLoaded OnMapLoaded,
                                                MapUnloaded OnMapUnload, int mapVariationIndex) override;
    Engine::Routine ReloadCurrentMap(MapLoaded OnMapLoaded, MapUnloaded OnMapUnload) override;
    Engine::Routine SetActiveMapAndUnloadPrevious(std::shared_ptr<MapInfo> mapInfo,
                                                  MapUnloaded OnMapUnload) override;
    bool IsHub() const override;
    bool IsTutorial() const override;
    void SetMainSceneAsActive() override;
    void SetCurrentSceneAsActive() override {}

    int CurrentSubMapIndex() const override { return currentSubMapIndex; }
    int GetSubMapsCount() const override { return subMapsCount; }
    // With 4 sub-maps, index 3 is the boss's. This goes by the configured count, not by the roots
    // found in the scene.
    bool IsBossMap() const override { return subMapsCount == currentSubMapIndex + 1; }
    void SetActiveNextSubMap() override;
    void SetActiveSubMap(int index) override;
    void DisablePreviousSubMap() override;
    MapRoot& GetCurrentMapRoot() const override;
    // The reference is to a member that the next call refills, also a call from within
    // GetCurrentMapRoot(). Copy the list before looping over it while such methods are called.
    const std::vector<MapRoot*>& GetMapRootsOrdered() const override;

    int LastLevelIndex() const override;
    int LastUnlockedLevelIndex() const override { return lastUnlockedIndex; }
    void SetLastUnlockedLevelIndex(int index); // also lower
    int SelectedLevelIndex() const override { return selectedLevelIndex; }
    void SetSelectedLevelIndex(int index) override;
    void OnCurrentMapCompleted() override;
    std::shared_ptr<MapInfo> GetSelectedMapInfo() const override;
    std::shared_ptr<LevelData> GetSelectedLevelData() const override
    {
        return GetLevelData(selectedLevelIndex);
    }
    std::shared_ptr<LevelData> GetLevelData(int index) const override;
    Difficulty SelectedLevelDifficulty() const override { return GetDifficultyFromLevel(selectedLevelIndex); }
    int LevelsCountPerDifficulty() const override { return levelsCountPerDifficulty; }
    // Follows the furthest unlocked level, not the selected one.
    Difficulty GetMaxAvailableDifficulty() const override
    {
        return GetDifficultyFromLevel(lastUnlockedIndex);
    }
    Difficulty GetDifficultyFromLevel(int levelIndex) const override;
    void SetLastUnlockedMapIndex(int index) override;
    std::shared_ptr<RewardsConfig> GetCurrentDifficultyRewardConfig() const override;
    std::shared_ptr<LevelData> GetLevelDataFromIndex(int index) const override;

    void Handler(const void* sender, const OnMapStartEventArgs& e) override;
    void Handler(const void* sender, const OnDazuDeathEventArgs& e) override;
    void Handler(const void* sender, const OnBossDeathEventArgs& e) override;

    // Within the class the method hides the type of the same name, hence the qualified name.
    Tovak::SaveCategory SaveCategory() const override { return Tovak::SaveCategory::GENERAL; }
    SaveKey Key() const override { return SaveKey::MAPS; }
    void OnLoad(const std::string& saveData) override;

protected:
    std::string WriteSave() override;

private:
    void OnSceneLoaded(Engine::Scene& scene);
    Engine::Routine CollectRoots();
    Engine::Routine Load(std::shared_ptr<MapInfo> mapInfo, MapLoaded OnMapLoaded, int mapVariationIndex);
    Engine::Routine Unload(MapUnloaded OnMapUnload, bool unloadMapVariations);

    int subMapsCount = 4;
    float waterDisappearDelay = 1; // seconds
    std::vector<std::shared_ptr<LevelData>> levelsOrdered;
    std::vector<std::shared_ptr<RewardsConfig>> rewardConfigs; // one for each difficulty
    // Levels of one difficulty, equal to the length of levelsOrdered. The level index spans three
    // times as many.
    int levelsCountPerDifficulty = 0;

    // entryScene is set once, in OnStart(). activeScene equals it at the start and again after a
    // failed load.
    Engine::Ref<Engine::Scene> entryScene, activeScene;
    // Null before the first map and after a failed load, which both count as the hub.
    std::shared_ptr<MapInfo> activeMapInfo;
    mutable std::vector<MapRoot*> mapRoots; // as they were last asked for
    int currentSubMapIndex = 0;
    int selectedLevelIndex = 0, lastUnlockedIndex = 0;
    bool isLost = false; // the level that is played, or was last
};

} // namespace Tovak
