/*
 * Keeps the chosen preset and the cameras it applies to. On creation the saved level, or the
 * default, goes through `SetQuality`, which applies the matching preset to the engine and to
 * registered cameras, then saves the level. A handler that registers later gets the current preset
 * at once.
 */
#include "game/core/quality/QualityService.h"

#include "engine/content/Fields.h"
#include "engine/scene/World.h"
#include "engine/settings/Settings.h"
#include "engine/visual/Display.h"
#include "game/core/quality/QualityHandler.h"
#include "game/core/quality/QualitySettings.h"

#include <algorithm>

namespace Tovak {

namespace {
const Engine::RegisterComponent<QualityService> registration("QualityService");
constexpr const char* GAME_QUALITY = "game_quality";
} // namespace

void QualityService::OnCreated()
{
    const int stored = Engine::Settings::GetInt(GAME_QUALITY, static_cast<int>(defaultQuality));
    SetQuality(static_cast<Tovak::GameQuality>(stored));
}

void QualityService::Register(QualityHandler& handler)
{
    if (std::find(handlers.begin(), handlers.end(), &handler) == handlers.end())
        handlers.push_back(handler);
    // Before a preset is chosen there is nothing to apply; the handler is listed, so `SetQuality`
    // reaches it later.
    if (currentSettings)
        currentSettings->ApplyCameraSettings(handler.Object());
}

void QualityService::Unregister(QualityHandler& handler)
{
    std::erase(handlers, &handler);
}

// A quality that nobody authored changes nothing, and is remembered all the same.
void QualityService::SetQuality(Tovak::GameQuality quality)
{
    // The loop does not stop at a match, so of two presets with the same level the last one stays.
    for (const auto& preset : settings) {
        if (preset->GameQuality != quality)
            continue;
        currentSettings = preset;
        gameQuality = quality;
        preset->ApplyEngineSettings();
        for (const Engine::Ref<QualityHandler>& handler : handlers)
            if (handler)
                preset->ApplyCameraSettings(handler->Object());
    }
    Engine::Settings::SetInt(GAME_QUALITY, static_cast<int>(quality));
    Engine::Settings::Flush();
}

void QualityService::Describe(Engine::Fields& f)
{
    f("settings", settings)("defaultQuality", defaultQuality);
}

} // namespace Tovak
