#pragma once

#include "game/ui/framework/navigator/UIScreenController.h"
#include "game/ui/screens/levelup/ILevelUpUIService.h"

namespace Engine {
class Label;
}

namespace Tovak {

class ButtonWithFeedbacks;
class RewardSlotUI;

// Announces new levels one after the other; the player takes each level's rewards with a tap.
class LevelUpUIController : public UIScreenController, public ILevelUpUIService
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnStart() override;
    void OnDestroyed() override;

    IUIScreenController& GetController() override { return *this; }
    void Announce() override;
    float Enable(bool state) override;

    void BeforeFeedbacks(bool isIn) override;

private:
    Engine::Routine ShowLevels();
    void ShowRewards(int level);
    void OnConfirm();

    Engine::Ref<Engine::Label> levelText;
    std::vector<Engine::Ref<RewardSlotUI>> rewardSlots;
    Engine::Ref<ButtonWithFeedbacks> confirmButton;
    Engine::Ref<Engine::FeedbackSequence> enableFeedbacks, confirmFeedbacks;

    int currentLevel = 0;
    bool isCurrentPanelConfirmed = true; // or none is shown
    bool isLeaving = false;
    Engine::RoutineHandle currentEnableCoroutine;
};

} // namespace Tovak
