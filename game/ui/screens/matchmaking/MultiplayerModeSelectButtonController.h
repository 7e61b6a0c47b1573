#pragma once

#include "engine/scene/Component.h"
#include "game/multiplayer/search/RankEntryData.h"

#include <functional>
#include <memory>

namespace Engine {
class Image;
class Label;
} // namespace Engine

namespace Tovak {

class AvailabilityManager;
class ButtonWithFeedbacks;
class GameModeConfig;

// The button of one online mode.
class MultiplayerModeSelectButtonController : public Engine::Component
{
public:
    using OnMode = std::function<void(const std::shared_ptr<GameModeConfig>&)>;

    void Describe(Engine::Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;

    void Setup(OnMode OnSelectMode);
    // As if it was tapped. False, and nothing happens, when the mode isn't offered.
    bool ManualSelect(const OnMode& OnGameModeSelected);
    void SetActive(bool active); // highlights it

private:
    void OnButton();
    void OnRankUpdated(RankName rankName, const RankEntryData& entry);

    bool active = false; // the mode is offered
    std::shared_ptr<GameModeConfig> modeConfig;
    Engine::Ref<Engine::Label> label, rankText;
    Engine::Ref<Engine::Image> picture;
    Engine::Ref<Engine::SceneObject> activeImage, disabledImage;
    Engine::Ref<AvailabilityManager> availabilityManager;
    Engine::Ref<ButtonWithFeedbacks> button;
    OnMode OnSelectedExternal;
};

} // namespace Tovak
