#include "game/campaign/MapInfo.h"

#include "engine/audio/Sound.h"
#include "engine/content/Fields.h"
#include "game/core/camera/CameraConfig.h"

namespace Tovak {

namespace {
const Engine::RegisterAsset<MapInfo> registration("MapInfo");
}

std::shared_ptr<Engine::Sound> MapInfo::GetMapAudio()
{
    return std::dynamic_pointer_cast<Engine::Sound>(musicClipReference.GetAssetDirect());
}

void MapInfo::Describe(Engine::Fields& f)
{
    f("sceneName", sceneName)("mapName", mapName)("localizedMapName", localizedMapName);
    f("isMenu", isMenu)("isTutorial", isTutorial)("UseLocalCamera", UseLocalCamera);
    f("musicClipReference", musicClipReference.Reference())("volume", volume);
    f("mapLocation", mapLocation)("cameraConfig", cameraConfig)("CompletedStatKey", CompletedStatKey);
}

} // namespace Tovak
