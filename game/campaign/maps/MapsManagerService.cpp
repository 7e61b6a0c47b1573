/*
 * Moves the game between maps, through the sub-maps of a map and along the list of levels. Loading
 * first unloads the active map, then makes the new scene active and, a frame later, switches off
 * all sub-maps but the first. The current sub-map is a position in the sorted roots, which are
 * fetched anew at each request. Level progress is kept apart from that: a boss's death can raise
 * it unless the hero has died since the map's start, and changes mark the save as dirty.
 */
#include "game/campaign/maps/MapsManagerService.h"

#include "engine/content/Fields.h"
#include "engine/content/Json.h"
#include "engine/log/Log.h"
#include "engine/scene/World.h"
#include "game/campaign/MapInfo.h"
#include "game/campaign/maps/LevelData.h"
#include "game/campaign/maps/MapRoot.h"
#include "game/campaign/maps/RewardsConfig.h"
#include "game/core/IEventAggregator.h"
#include "game/core/ITracker.h"
#include "game/core/ServiceProvider.h"
#include "game/online/ISaveService.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<MapsManagerService> registration("MapsManagerService");

constexpr int Difficulties = 3;

} // namespace

void MapsManagerService::MapsSave::Describe(Fields& f)
{
    f("selectedMapIndex", selectedMapIndex)("lastUnlockedMapIndex", lastUnlockedMapIndex);
}

void MapsManagerService::Describe(Fields& f)
{
    f("subMapsCount", subMapsCount)("waterDisappearDelay", waterDisappearDelay)("levelsOrdered",
                                                                                levelsOrdered);
    f("rewardConfigs", rewardConfigs)("LevelsCountPerDifficulty", levelsCountPerDifficulty);
    // The difficulties share one list of levels, so its length must equal the count for one
    // difficulty. The index arithmetic below relies on it.
    f.Check(levelsCountPerDifficulty == static_cast<int>(levelsOrdered.size()), "LevelsCountPerDifficulty",
            "the number of levels");
    f.Check(rewardConfigs.size() <= Difficulties, "rewardConfigs", "one for each difficulty");
}

void MapsManagerService::OnStart()
{
    // This scene holds the service itself, so Unload() and Load() leave it standing, and a failed
    // load falls back on it.
    entryScene = activeScene = Object().GetScene();
    auto& events = Service<IEventAggregator>();
    events.Subscribe<OnMapStartEventArgs>(this);
    events.Subscribe<OnDazuDeathEventArgs>(this);
    events.Subscribe<OnBossDeathEventArgs>(this);
    Service<ISaveService>().Register(*this);
}

bool MapsManagerService::IsHub() const
{
    return !activeMapInfo || activeMapInfo->isMenu;
}

bool MapsManagerService::IsTutorial() const
{
    return activeMapInfo && activeMapInfo->isTutorial;
}

Routine MapsManagerService::Unload(MapUnloaded OnMapUnload, bool unloadMapVariations)
{
    // Before the first map, and while the entry scene is the active one, there is nothing to
    // unload.
    if (activeMapInfo && activeScene != entryScene.Get())
        co_await activeMapInfo->UnloadAsyncRoutine(activeScene, OnMapUnload, unloadMapVariations);
}

Routine MapsManagerService::LoadSceneFromMapInfoRoutine(std::shared_ptr<MapInfo> mapInfo,
                                                        MapLoaded OnMapLoaded, MapUnloaded OnMapUnload,
                                                        int mapVariationIndex)
{
    // Read while activeMapInfo is still the old map. The flag for unloading variations is set only
    // if the scene changes.
    const bool isOther = activeMapInfo && activeMapInfo->sceneName != mapInfo->sceneName;
    co_await Unload(OnMapUnload, isOther);
    const MapLoaded onLoaded = [this, OnMapLoaded](Scene& scene) {
        OnSceneLoaded(scene);
        if (OnMapLoaded)
            OnMapLoaded(scene);
    };
    co_await Load(mapInfo, onLoaded, mapVariationIndex);
    // Set only after success: a failed load throws past this line, and Load() has then cleared the
    // field. Until here ActiveMapInfo() still gives the previous map, also inside the callbacks.
    activeMapInfo = mapInfo;
}

// A map that can't be played doesn't stay.
Routine MapsManagerService::Load(std::shared_ptr<MapInfo> mapInfo, MapLoaded OnMapLoaded,
                                 int mapVariationIndex)
{
    std::exception_ptr fault;
    try {
        co_await mapInfo->LoadAsyncRoutine(OnMapLoaded, mapVariationIndex);
    } catch (...) {
        // Kept so that the cleanup below is done before the caller learns of the failure.
        fault = std::current_exception();
    }
    if (!fault)
        co_return;
    if (activeScene && activeScene != entryScene.Get())
        GetWorld().UnloadScene(*activeScene);
    activeScene = entryScene;
    SetMainSceneAsActive();
    // IsHub() is true from here on, and the next load finds nothing to unload.
    activeMapInfo = nullptr;
    std::rethrow_exception(fault);
}

Routine MapsManagerService::ReloadCurrentMap(MapLoaded OnMapLoaded, MapUnloaded OnMapUnload)
{
    if (!activeMapInfo)
        co_return;
    co_await Unload(OnMapUnload, false);
    const MapLoaded onLoaded = [this, OnMapLoaded](Scene& scene) {
        // Here the caller's callback runs before the scene becomes the active one, the reverse of
        // LoadSceneFromMapInfoRoutine().
        if (OnMapLoaded)
            OnMapLoaded(scene);
        OnSceneLoaded(scene);
    };
    co_await Load(activeMapInfo, onLoaded, -1);
}

Routine MapsManagerService::SetActiveMapAndUnloadPrevious(std::shared_ptr<MapInfo> mapInfo,
                                                          MapUnloaded OnMapUnload)
{
    co_await Unload(OnMapUnload, true);
    activeMapInfo = mapInfo;
    // The scene must be loaded already and is found by its name. Its sub-maps are not collected
    // here, and the sub-map index stays as it was.
    for (Scene* scene : GetWorld().Scenes())
        if (scene->Name() == mapInfo->sceneName) {
            activeScene = scene;
            GetWorld().SetActiveScene(*scene);
        }
}

void MapsManagerService::OnSceneLoaded(Scene& scene)
{
    activeScene = scene;
    GetWorld().SetActiveScene(scene);
    StartRoutine(CollectRoots());
}

// The roots register when they start, in the frame after the scene was loaded.
Routine MapsManagerService::CollectRoots()
{
    co_await NextFrame();
    currentSubMapIndex = 0;
    // A copy, because the returned reference is to a member that each further request refills.
    const std::vector<MapRoot*> roots = GetMapRootsOrdered();
    for (size_t i = 1; i < roots.size(); ++i)
        roots[i]->Enable(false, waterDisappearDelay);
}

const std::vector<MapRoot*>& MapsManagerService::GetMapRootsOrdered() const
{
    mapRoots = Service<ITracker<MapRoot>>().GetAll();
    std::stable_sort(mapRoots.begin(), mapRoots.end(),
                     [](const MapRoot* a, const MapRoot* b) { return a->Index() < b->Index(); });
    return mapRoots;
}

void MapsManagerService::SetMainSceneAsActive()
{
    GetWorld().SetActiveScene(*entryScene);
}

MapRoot& MapsManagerService::GetCurrentMapRoot() const
{
    // Throws std::out_of_range if the index is negative or past the last root.
    return *GetMapRootsOrdered().at(static_cast<size_t>(currentSubMapIndex));
}

void MapsManagerService::SetActiveNextSubMap()
{
    // The sub-map before stays on until DisablePreviousSubMap() is called, so both are on in
    // between.
    ++currentSubMapIndex;
    GetCurrentMapRoot().Enable(true, 0);
}

void MapsManagerService::SetActiveSubMap(int index)
{
    currentSubMapIndex = index;
    MapRoot& current = GetCurrentMapRoot();
    current.Enable(true, 0);
    for (MapRoot* root : std::vector(GetMapRootsOrdered()))
        if (root != &current)
            root->Enable(false, waterDisappearDelay);
}

void MapsManagerService::DisablePreviousSubMap()
{
    const auto previous = static_cast<size_t>(currentSubMapIndex - 1); // huge for none
    if (const auto& roots = GetMapRootsOrdered(); previous < roots.size())
        roots[previous]->Enable(false, waterDisappearDelay);
}

// The three difficulties play the same levels, one after the other.
std::shared_ptr<LevelData> MapsManagerService::GetLevelData(int index) const
{
    // With 10 levels per difficulty, index 23 gives level 3. The test keeps a count of 0 out of
    // the division.
    return GetLevelDataFromIndex(levelsCountPerDifficulty > 0 ? index % levelsCountPerDifficulty : index);
}

std::shared_ptr<LevelData> MapsManagerService::GetLevelDataFromIndex(int index) const
{
    return levelsOrdered.at(static_cast<size_t>(index));
}

std::shared_ptr<MapInfo> MapsManagerService::GetSelectedMapInfo() const
{
    return GetSelectedLevelData()->mapInfo;
}

Difficulty MapsManagerService::GetDifficultyFromLevel(int levelIndex) const
{
    // With 10 levels per difficulty, 0 to 9 are NORMAL, 10 to 19 HEROIC and 20 upwards BRUTAL.
    return levelIndex >= 2 * levelsCountPerDifficulty ? Difficulty::BRUTAL
           : levelIndex >= levelsCountPerDifficulty   ? Difficulty::HEROIC
                                                      : Difficulty::NORMAL;
}

std::shared_ptr<RewardsConfig> MapsManagerService::GetCurrentDifficultyRewardConfig() const
{
    for (const auto& config : rewardConfigs)
        if (config->Difficulty == SelectedLevelDifficulty())
            return config;
    // Callers must be ready for null, as a difficulty may have no config.
    return nullptr;
}

int MapsManagerService::LastLevelIndex() const
{
    // With 10 levels per difficulty this is 3 * 10 - 1 = 29. It stays at 0 or above, since
    // std::clamp needs an upper bound that isn't under the lower one.
    return std::max(Difficulties * levelsCountPerDifficulty - 1, 0);
}

void MapsManagerService::SetSelectedLevelIndex(int index)
{
    selectedLevelIndex = std::clamp(index, 0, LastLevelIndex()); // "next" after the last stays there
    SetDirty();
}

void MapsManagerService::SetLastUnlockedLevelIndex(int index)
{
    lastUnlockedIndex = index;
    SetDirty();
}

void MapsManagerService::SetLastUnlockedMapIndex(int index)
{
    // Only raises the index, unlike SetLastUnlockedLevelIndex().
    lastUnlockedIndex = std::max(lastUnlockedIndex, index);
    SetDirty();
}

void MapsManagerService::OnCurrentMapCompleted()
{
    // Winning an older level again unlocks nothing. With 10 levels per difficulty, winning 9 as
    // the latest one opens 10, the first on HEROIC.
    if (selectedLevelIndex != lastUnlockedIndex)
        return;
    lastUnlockedIndex = std::clamp(lastUnlockedIndex + 1, 0, LastLevelIndex());
    SetDirty();
}

void MapsManagerService::Handler(const void*, const OnMapStartEventArgs&)
{
    isLost = false;
}

void MapsManagerService::Handler(const void*, const OnDazuDeathEventArgs&)
{
    isLost = true;
}

// A boss may fall together with the hero, and then dies after him.
void MapsManagerService::Handler(const void*, const OnBossDeathEventArgs&)
{
    if (!isLost)
        OnCurrentMapCompleted();
}

std::string MapsManagerService::WriteSave()
{
    return JsonRecord::Write(MapsSave{selectedLevelIndex, lastUnlockedIndex});
}

void MapsManagerService::OnLoad(const std::string& saveData)
{
    MapsSave save;
    if (!saveData.empty())
        Read(saveData, save);
    // An empty save leaves both at 0. The limits cover a save whose indexes lie beyond the levels
    // there are now.
    selectedLevelIndex = std::clamp(save.selectedMapIndex, 0, LastLevelIndex());
    lastUnlockedIndex = std::clamp(save.lastUnlockedMapIndex, 0, LastLevelIndex());
}

} // namespace Tovak
