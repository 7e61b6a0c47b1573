#pragma once

#include "engine/scene/Component.h"
#include "game/core/quality/IQualityService.h"

#include <vector>

namespace Tovak {

// Applies the player's choice to the engine and to every camera that takes part.
class QualityService : public Engine::Component, public IQualityService
{
public:
    std::vector<std::shared_ptr<QualitySettings>> settings; // in the order of the settings screen's slider
    Tovak::GameQuality defaultQuality = Tovak::GameQuality::MEDIUM;

    void OnCreated() override;
    void Describe(Engine::Fields& fields) override;

    std::shared_ptr<QualitySettings> CurrentSettings() const override { return currentSettings; }
    Tovak::GameQuality GameQuality() const override { return gameQuality; }
    void Register(QualityHandler& handler) override;
    void Unregister(QualityHandler& handler) override;
    void SetQuality(Tovak::GameQuality quality) override;
    int SettingsCount() const override { return static_cast<int>(settings.size()); }

private:
    std::vector<Engine::Ref<QualityHandler>> handlers;
    std::shared_ptr<QualitySettings> currentSettings;
    Tovak::GameQuality gameQuality = Tovak::GameQuality::LOW;
};

} // namespace Tovak
