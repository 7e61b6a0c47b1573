#pragma once

#include "engine/math/Math.h"
#include "engine/text/Localization.h"
#include "game/core/badges/INotificationHandler.h"
#include "game/ui/framework/navigator/ServiceScreen.h"
#include "game/ui/screens/wheel/IFortuneWheelUiService.h"

namespace Engine {
class Image;
class Label;
class RotationFeedback;
} // namespace Engine

namespace Tovak {

class Reward;
class RewardSlotUI;
class WheelClaimPanel;

// Turns the wheel and draws the winner. Segment i is under the pointer while the wheel's angle is
// between i and i + 1 eighths of a turn.
class FortuneWheelUiController : public ServiceScreen<IFortuneWheelUiService>, public INotificationHandler
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnStart() override;
    void OnDestroyed() override;
    void BeforeFeedbacks(bool isIn) override;

    const std::vector<NotificationType>& NotificationTypes() const override;
    void OnNewNotification(INotifier& notifier) override;
    void OnNotificationRemoved(INotifier&) override {}

private:
    using Rewards = std::vector<std::shared_ptr<Reward>>;
    void InitRewardsInWheel(const Rewards& rewards);
    void OnSpinTimerUpdated(float remainingTime);
    void OnGemsChanged();
    void ToggleButton(ButtonWithFeedbacks& button, bool enabled);
    void OnSpinButton();
    void OnResetButton();
    Engine::Routine SpinAndSelectWinner();
    Engine::Routine IndicatorIcon();
    Engine::Routine ConsumeNotificationsAfterAFrame();
    Engine::RotationFeedback& Rotation(size_t step) const;
    float WheelAngle() const; // 0 to 360
    void ShowOnIndicator(int segment);

    std::vector<Engine::Ref<RewardSlotUI>> rewardSlots;
    Engine::Ref<ButtonWithFeedbacks> spinButton, resetButton;
    Engine::Ref<Engine::Label> lastSpinTimer;
    Engine::LocalizedText localizedLastSpinTimerText, localizedLastSpinTimerReadyText;
    Engine::LocalizedText resetQuestion; // {0} is the price
    Engine::Ref<WheelClaimPanel> wheelClaimPanel;
    Engine::Ref<Engine::Image> rewardsIndicator;
    Engine::Ref<Engine::SceneObject> wheelTransform;
    Engine::Ref<Engine::FeedbackSequence> wheel; // on the wheel: its last turn, then the fast ones
    Engine::Ref<Engine::FeedbackSequence> tickFeedbacks, wonFeedbacks;
    int spiningDurationInSeconds = 3, turnsPerSecond = 2;

    Engine::Color lastSpinTimerColor;
    Engine::RoutineHandle spinRoutine, indicatorRoutine;
};

} // namespace Tovak
