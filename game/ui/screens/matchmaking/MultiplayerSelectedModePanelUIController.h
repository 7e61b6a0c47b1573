/*
 * Declares the panel for a chosen mode: the owner gives the fight handler through Setup and the
 * mode through SetSelectedGameMode, in either order, since the tap reads both afresh.
 */
#pragma once

#include "engine/scene/Component.h"

#include <functional>
#include <memory>

namespace Engine {
class Image;
class Label;
} // namespace Engine

namespace Tovak {

class ButtonWithFeedbacks;
class GameModeConfig;

// Tells what the chosen mode is about, and starts it.
class MultiplayerSelectedModePanelUIController : public Engine::Component
{
public:
    using OnMode = std::function<void(const std::shared_ptr<GameModeConfig>&)>;

    void Describe(Engine::Fields& fields) override;
    void OnCreated() override;

    void Setup(OnMode onFightButton) { OnFightButtonExternalHandler = std::move(onFightButton); }
    void SetSelectedGameMode(std::shared_ptr<GameModeConfig> gameModeConfig); // none hides the panel

private:
    void OnFightButton();

    Engine::Ref<Engine::Label> labelText, descriptionText, rankText;
    Engine::Ref<Engine::Image> image;
    Engine::Ref<ButtonWithFeedbacks> fightButton;
    std::shared_ptr<GameModeConfig> currentGameModeConfig;
    // Receives a reference to currentGameModeConfig, so it must copy the pointer to keep the mode
    // beyond the next SetSelectedGameMode.
    OnMode OnFightButtonExternalHandler;
};

} // namespace Tovak
