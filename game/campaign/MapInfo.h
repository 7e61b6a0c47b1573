#pragma once

#include "engine/content/Asset.h"
#include "engine/text/Localization.h"
#include "game/campaign/MapLocation.h"
#include "game/core/assets/AssetReferenceWrapper.h"
#include "game/liveops/StatKey.h"

namespace Engine {
class Sound;
}

namespace Tovak {

class CameraConfig;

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
    float volume = 1; // of its music
    MapLocation mapLocation = MapLocation::NONE;
    std::shared_ptr<CameraConfig> cameraConfig;
    StatKey CompletedStatKey = StatKey::NONE;

    std::shared_ptr<Engine::Sound> GetMapAudio(); // none without music

    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
