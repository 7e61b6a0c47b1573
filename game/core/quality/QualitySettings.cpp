/*
 * Carries a quality preset out on a camera and on the engine. `ApplyCameraSettings` passes the
 * camera's object to the post effects asset and then to each component switch; these look up the
 * component they need and skip a camera without it. `ApplyEngineSettings` sets the display's level
 * and needs no camera.
 */
#include "game/core/quality/QualitySettings.h"

#include "engine/content/Fields.h"
#include "engine/scene/World.h"
#include "engine/visual/CameraEffects.h"
#include "engine/visual/Display.h"

namespace Tovak {

namespace {

const Engine::RegisterAsset<PPQualitySettings> postEffects("PPQualitySettings");
const Engine::RegisterAsset<OutlineComponentActiveQualitySetting>
    outline("OutlineComponentActiveQualitySetting");
const Engine::RegisterAsset<QualitySettings> settings("QualitySettings");

} // namespace

void PPQualitySettings::ApplySettings(Engine::SceneObject& cameraObject) const
{
    auto* effects = cameraObject.Find<Engine::PostEffects>();
    if (!effects)
        return;
    // Both states are written, so a lower quality turns off what a higher one turned on.
    effects->vignette.enabled = vignette;
    effects->noise.enabled = noise;
    effects->oldFilm.enabled = oldFilm;
    effects->bleed.enabled = bleed;
}

void PPQualitySettings::Describe(Engine::Fields& f)
{
    f("vignette", vignette)("noise", noise)("oldFilm", oldFilm)("bleed", bleed);
}

void ComponentActiveQualitySetting::Describe(Engine::Fields& f)
{
    f("active", active);
}

void OutlineComponentActiveQualitySetting::ApplySettings(Engine::SceneObject& cameraObject) const
{
    if (auto* outline = cameraObject.Find<Engine::OutlineEffect>())
        outline->SetEnabled(active);
}

void QualitySettings::ApplyCameraSettings(Engine::SceneObject& cameraObject) const
{
    // The post effects may be left out; the entries of the list below must not be null.
    if (PPQuality)
        PPQuality->ApplySettings(cameraObject);
    for (const auto& setting : componentActiveSettings)
        setting->ApplySettings(cameraObject);
}

void QualitySettings::ApplyEngineSettings() const
{
    Engine::World::Get().System<Engine::Display>().SetQuality(EngineSettingsLevelIndex);
}

void QualitySettings::Describe(Engine::Fields& f)
{
    f("GameQuality", GameQuality)("PPQuality", PPQuality);
    f("componentActiveSettings", componentActiveSettings)("NameLocalized", NameLocalized);
    f("EngineSettingsLevelIndex", EngineSettingsLevelIndex);
    // Both ends are allowed: 3 passes, 4 does not.
    f.Check(EngineSettingsLevelIndex >= 0 && EngineSettingsLevelIndex <= 3, "EngineSettingsLevelIndex",
            "a level from 0 to 3");
}

} // namespace Tovak
