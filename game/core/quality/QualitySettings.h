/*
 * Describes a quality as a bundle: an asset for the post effects, a list of component switches, a
 * display name and an engine level. Applying is const throughout, since the assets hold the wanted
 * state and just the camera or the engine changes. New kinds of switch derive from
 * `ComponentActiveQualitySetting`.
 */
#pragma once

#include "engine/content/Asset.h"
#include "engine/text/Localization.h"
#include "game/core/quality/GameQuality.h"

#include <memory>
#include <vector>

namespace Engine {
class SceneObject;
}

namespace Tovak {

// The switches of the old-picture look.
class PPQualitySettings : public Engine::Asset
{
public:
    bool vignette = false, noise = false, oldFilm = false, bleed = false;

    void ApplySettings(Engine::SceneObject& cameraObject) const;
    void Describe(Engine::Fields& fields) override;
};

// Switches one more component of a camera.
class ComponentActiveQualitySetting : public Engine::Asset
{
public:
    bool active = false;

    virtual void ApplySettings(Engine::SceneObject& cameraObject) const = 0;
    void Describe(Engine::Fields& fields) override;
};

// On a camera without an outline effect it does nothing.
class OutlineComponentActiveQualitySetting : public ComponentActiveQualitySetting
{
public:
    void ApplySettings(Engine::SceneObject& cameraObject) const override;
};

// What one quality means.
class QualitySettings : public Engine::Asset
{
public:
    Tovak::GameQuality GameQuality = Tovak::GameQuality::MEDIUM;
    // Null leaves the camera's post effects as the previous quality set them.
    std::shared_ptr<PPQualitySettings> PPQuality;
    std::vector<std::shared_ptr<ComponentActiveQualitySetting>> componentActiveSettings;
    Engine::LocalizedText NameLocalized;
    int EngineSettingsLevelIndex = 0;

    void ApplyCameraSettings(Engine::SceneObject& cameraObject) const;
    void ApplyEngineSettings() const;
    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
