#pragma once

#include "engine/scene/Component.h"
#include "engine/text/Localization.h"
#include "game/campaign/Difficulty.h"
#include "game/ui/framework/popups/PanelTransition.h"

namespace Engine {
class Button;
class Image;
class Label;
} // namespace Engine

namespace Tovak {

class ButtonWithFeedbacks;
class LevelData;
class RewardSlotUI;

// What awaits the player in a level, and the button that starts it.
class LevelInfoUI : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnStart() override;

    void Init(std::shared_ptr<LevelData> levelData, Difficulty difficulty,
              const Engine::LocalizedText& difficultyLocalizedString, int levelIndex,
              std::function<void()> StartMap);
    void TransitionIn();
    void TransitionOut() { transition.Close(); }
    void Hide() { transition.Hide(); }

private:
    void ShowRewards(const LevelData& levelData, Difficulty difficulty, bool isWon);

    PanelTransition transition{*this};
    Engine::Ref<Engine::Image> levelInfoImage;
    Engine::Ref<Engine::Label> levelText, mapNameText, levelDifficultyText;
    Engine::Ref<Engine::SceneObject> lockedNote; // says why it can't be played yet; may be none
    Engine::Ref<ButtonWithFeedbacks> startButton, closeButton;
    Engine::Ref<Engine::Button> backgroundButton;
    std::vector<Engine::Ref<RewardSlotUI>> rewardSlots;
    Engine::LocalizedText localizedLevelText;

    std::function<void()> StartMap;
};

} // namespace Tovak
