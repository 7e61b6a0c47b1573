#include "game/campaign/MapInfo.h"

#include "engine/audio/Sound.h"
#include "engine/content/Content.h"
#include "engine/content/Fields.h"
#include "engine/content/SceneLoading.h"
#include "engine/content/Template.h"
#include "engine/log/Log.h"
#include "engine/scene/World.h"
#include "game/campaign/IMapsManagerService.h"
#include "game/campaign/maps/MapCheck.h"
#include "game/campaign/maps/MapRoot.h"
#include "game/campaign/spawning/SpawnerConfig.h"
#include "game/core/ServiceProvider.h"
#include "game/core/camera/CameraConfig.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterAsset<MapInfo> registration("MapInfo");

IMapsManagerService& Maps()
{
    return Service<IMapsManagerService>();
}

} // namespace

void MapInfo::Describe(Fields& f)
{
    f("sceneName", sceneName)("mapName", mapName)("localizedMapName", localizedMapName);
    f("isMenu", isMenu)("isTutorial", isTutorial)("UseLocalCamera", UseLocalCamera);
    f("musicClipReference", musicClipReference.Reference())("volume", volume);
    f("spawnConfigs", spawnConfigs)("mapLocation", mapLocation)("cameraConfig", cameraConfig)(
        "CompletedStatKey", CompletedStatKey);
    std::vector<std::shared_ptr<Template>> pieces;
    f("mapVariations", pieces)("arenaReference", arenaReference.Reference());
    for (const auto& piece : pieces)
        mapVariations.emplace_back().SetReference(piece);
    f.Check(sceneName.empty() || Content::HasScene(sceneName), "sceneName", "the name of a scene");
}

std::shared_ptr<Sound> MapInfo::GetMapAudio()
{
    return std::dynamic_pointer_cast<Sound>(musicClipReference.GetAssetDirect());
}

int MapInfo::GetRandomMapVariationIndex() const
{
    return mapVariations.empty() ? -1
                                 : World::Get().GetRandom().Int(0, static_cast<int>(mapVariations.size()));
}

Routine MapInfo::LoadAsyncRoutine(std::function<void(Scene&)> OnMapLoadCompleted, int mapVariationIndex)
{
    Log::Info("Loading started!");
    co_await LoadScene(OnMapLoadCompleted);
    // The maps manager has put the sub-maps in order by then.
    co_await NextFrame();
    co_await NextFrame();
    if (!mapVariations.empty()) {
        if (mapVariationIndex >= 0)
            PlaceFixedVariation(static_cast<size_t>(mapVariationIndex));
        else
            PlaceRandomVariations();
    }
    Log::Info("Loading finished!");
    co_await NextFrame();
}

Routine MapInfo::LoadScene(std::function<void(Scene&)> OnMapLoadCompleted)
{
    if (sceneName.empty())
        throw std::invalid_argument("Failed to Load Scene from Map Info asset (" + Name() +
                                    "). Scene Name is not assigned");
    if (!Content::HasScene(sceneName))
        throw std::invalid_argument("Failed to load scene " + sceneName +
                                    ", Scene either does not exist or is not added in build settings! ");
    const std::shared_ptr<SceneLoad> load = BeginLoadingScene(sceneName);
    const auto isDone = [load] { return load->IsDone(); };
    co_await Until(isDone);
    Scene* scene = load->Loaded();
    if (!scene)
        throw std::runtime_error("The scene " + sceneName + " of " + Name() + " did not load");
    if (OnMapLoadCompleted)
        OnMapLoadCompleted(*scene);
}

bool MapInfo::Place(AssetReferenceWrapper& piece, size_t subMap)
{
    const auto& roots = Maps().GetMapRootsOrdered();
    const auto loaded = std::dynamic_pointer_cast<Template>(piece.GetAssetDirect());
    if (loaded && subMap < roots.size())
        loaded->Instantiate(roots[subMap]->MapInnerRoot());
    return loaded != nullptr;
}

void MapInfo::PlaceFixedVariation(size_t index)
{
    if (index >= mapVariations.size() || !Place(mapVariations[index], 0))
        Log::Error("Failed to load map variation with index " + std::to_string(index));
}

void MapInfo::PlaceRandomVariations()
{
    const size_t subMaps = Maps().GetMapRootsOrdered().size();
    const bool isSingle = isMenu || isTutorial;
    const size_t pieces = isSingle ? 1 : std::max<size_t>(subMaps, 1) - 1;
    std::vector<AssetReferenceWrapper*> available;
    for (AssetReferenceWrapper& variation : mapVariations)
        available.push_back(&variation);
    for (size_t i = 0; i < pieces && !available.empty(); ++i) {
        const auto chosen =
            available.begin() + World::Get().GetRandom().Int(0, static_cast<int>(available.size()));
        if (!Place(**chosen, i))
            Log::Error("Failed to load map variation!");
        available.erase(chosen);
    }
    if (isSingle)
        return;
    Place(arenaReference, subMaps - 1);
    std::string fault = MapCheck::FaultOf(Maps().GetMapRootsOrdered());
    if (const auto needed = static_cast<size_t>(Maps().GetSubMapsCount()); subMaps != needed)
        fault += std::to_string(subMaps) + " of " + std::to_string(needed) + " sub-maps are there; ";
    if (!fault.empty())
        throw std::runtime_error(Name() + " can't be played: " + fault);
}

Routine MapInfo::UnloadAsyncRoutine(Ref<Scene> scene, std::function<void()> OnUnload,
                                    bool unloadMapVariations)
{
    if (scene)
        World::Get().UnloadScene(*scene);
    co_await NextFrame();
    if (unloadMapVariations) {
        for (AssetReferenceWrapper& variation : mapVariations)
            if (variation.IsLoaded())
                variation.ReleaseAsset();
        if (arenaReference.IsLoaded())
            arenaReference.ReleaseAsset();
        if (musicClipReference.IsLoaded())
            musicClipReference.ReleaseAsset();
        co_await NextFrame();
    }
    if (OnUnload)
        OnUnload();
    Log::Info("unloading finished!");
}

} // namespace Tovak
