/*
 * Runs the fortune wheel screen, with its timer, its paid reset, the spin and the handing over of
 * the prize. While the screen is open it listens to the wheel service, the gems and the
 * notifications, and lets go of them on closing. A spin is one routine: a fast phase of fixed
 * length, then the draw, then a settling turn that ends on the drawn segment. A second routine
 * runs beside it and keeps the indicator in step with the wheel's rotation.
 */
#include "game/ui/screens/wheel/FortuneWheelUiController.h"

#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/feedback/FeedbackSteps.h"
#include "engine/log/Log.h"
#include "engine/scene/World.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/core/ServiceProvider.h"
#include "game/core/badges/INotificationService.h"
#include "game/core/badges/INotifier.h"
#include "game/core/wallet/IResourcesService.h"
#include "game/items/rewards/Reward.h"
#include "game/liveops/IFortuneWheelService.h"
#include "game/online/SaveProgress.h"
#include "game/ui/framework/Utils.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/framework/popups/IConfirmUIPanelService.h"
#include "game/ui/framework/rewards/RewardSlotUI.h"
#include "game/ui/screens/wheel/WheelClaimPanel.h"

#include <cmath>

namespace Tovak {

using namespace Engine;

namespace {

const RegisterComponent<FortuneWheelUiController> registration("FortuneWheelUiController");

constexpr int Segments = 8;
// 45 degrees. Segment 0 covers the angles from 0 up to 45, segment 1 those up to 90, and so on.
constexpr float SegmentAngle = 360.0f / Segments;
constexpr int ResetCost = 15;          // gems
constexpr size_t Settle = 0, Spin = 1; // the steps of the wheel's sequence
constexpr double BeforePrize = 0.5;    // seconds for which the wheel is seen at rest

IFortuneWheelService& Wheel()
{
    return Service<IFortuneWheelService>();
}

} // namespace

void FortuneWheelUiController::Describe(Fields& f)
{
    ServiceScreen::Describe(f);
    f("rewardSlots", rewardSlots)("spinButton", spinButton)("resetButton", resetButton);
    f("lastSpinTimer", lastSpinTimer)("localizedLastSpinTimerText", localizedLastSpinTimerText);
    f("localizedLastSpinTimerReadyText", localizedLastSpinTimerReadyText)("resetQuestion", resetQuestion);
    f("wheelClaimPanel", wheelClaimPanel)("rewardsIndicator", rewardsIndicator);
    f("wheelTransform", wheelTransform)("wheel", wheel)("tickFeedbacks", tickFeedbacks);
    f("wonFeedbacks", wonFeedbacks)("spiningDurationInSeconds", spiningDurationInSeconds);
    f("turnsPerSecond", turnsPerSecond);
    // ShowOnIndicator takes a slot by its segment without a test, so with fewer slots it would
    // read past the end.
    f.Check(rewardSlots.size() == Segments, "rewardSlots", "one for each of the wheel's 8 segments");
}

void FortuneWheelUiController::OnStart()
{
    ServiceScreen::OnStart();
    // The label turns white when a spin is ready, so its own colour is kept here to be put back
    // while the timer runs.
    lastSpinTimerColor = lastSpinTimer->GetColor();
    spinButton->AddListenerBeforeFeedbacks(this, &FortuneWheelUiController::OnSpinButton);
    resetButton->AddListenerBeforeFeedbacks(this, &FortuneWheelUiController::OnResetButton);
}

void FortuneWheelUiController::OnDestroyed()
{
    // The service may be missing by now, so it is looked up in the way that can give null.
    if (auto* notifications = ServiceProvider::FindService<INotificationService>())
        notifications->UnregisterHandler(*this);
}

void FortuneWheelUiController::BeforeFeedbacks(bool isIn)
{
    wheelClaimPanel->Hide();
    auto& service = Wheel();
    auto& gems = Service<IResourcesService>().OnGemsChanged();
    if (!isIn) {
        service.OnTimerUpdated().Remove(this, &FortuneWheelUiController::OnSpinTimerUpdated);
        service.OnRewardsUpdated().Remove(this, &FortuneWheelUiController::InitRewardsInWheel);
        gems.Remove(this, &FortuneWheelUiController::OnGemsChanged);
        Service<INotificationService>().UnregisterHandler(*this);
        return;
    }
    // Each listener added here is removed in the branch above, so that a closed screen gets no
    // calls. The direct calls fill the screen at once, without waiting for the next event.
    service.OnTimerUpdated().Add(this, &FortuneWheelUiController::OnSpinTimerUpdated);
    OnSpinTimerUpdated(service.GetRemainingTime());
    InitRewardsInWheel(service.GetRewards());
    service.OnRewardsUpdated().Add(this, &FortuneWheelUiController::InitRewardsInWheel);
    gems.Add(this, &FortuneWheelUiController::OnGemsChanged);
    Service<INotificationService>().RegisterHandler(*this);
    wheelClaimPanel->Init(service.Prize()); // the game ended before it was claimed
}

const std::vector<NotificationType>& FortuneWheelUiController::NotificationTypes() const
{
    static const std::vector<NotificationType> types{NotificationType::FORTUNE_WHEEL};
    return types;
}

// The player sees the wheel already. It is still being announced to others, though.
void FortuneWheelUiController::OnNewNotification(INotifier& notifier)
{
    if (notifier.HasNotification())
        StartRoutine(ConsumeNotificationsAfterAFrame());
}

Routine FortuneWheelUiController::ConsumeNotificationsAfterAFrame()
{
    co_await NextFrame();
    auto& notifications = Service<INotificationService>();
    // Takes all notifiers of this type and not just the one that reported.
    for (INotifier* notifier : notifications.GetAllNotifications(NotificationType::FORTUNE_WHEEL))
        notifier->ConsumeNotification();
}

void FortuneWheelUiController::InitRewardsInWheel(const Rewards& rewards)
{
    // A slot without a reward is logged and left as it was; rewards beyond the last slot are
    // ignored.
    for (size_t i = 0; i < rewardSlots.size(); ++i)
        if (i < rewards.size() && rewards[i])
            rewardSlots[i]->Setup(rewards[i], false, false);
        else
            Log::Error("Not enought rewards on the wheel!");
    // At rest without rotation, segment 0 is the one on the indicator, so the two lines belong
    // together.
    wheelTransform->SetLocalRotation(NoRotation);
    ShowOnIndicator(0);
}

void FortuneWheelUiController::OnSpinTimerUpdated(float remainingTime)
{
    const bool isReady = remainingTime <= 0;
    // The time comes in minutes, and fractions are cut off: 135.7 gives 2 hours and 15 minutes.
    // The hours wrap at 24.
    const int minutes = static_cast<int>(remainingTime);
    if (isReady)
        lastSpinTimer->SetText(localizedLastSpinTimerReadyText);
    else
        lastSpinTimer->SetText(localizedLastSpinTimerText, {minutes / 60 % 24, minutes % 60});
    lastSpinTimer->SetColor(isReady ? Color(1, 1, 1, 1) : lastSpinTimerColor);
    ToggleButton(*spinButton, isReady);
    // The two buttons are never enabled together here: one needs the time to be up, the other
    // needs time left and 15 gems.
    ToggleButton(*resetButton, !isReady && Service<IResourcesService>().HasEnoughGems(ResetCost));
}

void FortuneWheelUiController::OnGemsChanged()
{
    // The gems affect only the reset button, but its state also depends on the timer, so both are
    // worked out anew.
    OnSpinTimerUpdated(Wheel().GetRemainingTime());
}

void FortuneWheelUiController::ToggleButton(ButtonWithFeedbacks& button, bool enabled)
{
    button.SetButtonInteractable(enabled);
    button.SetButtonGrayed(!enabled);
    button.Find<Image>()->SetAlpha(enabled ? 1 : 0.3f);
}

void FortuneWheelUiController::OnResetButton()
{
    // Captures nothing of the screen, so the answer may come after the screen has closed.
    const auto reset = [] {
        Wheel().TimerReset(ResetCost);
        SaveProgress();
    };
    Service<IConfirmUIPanelService>().Ask(resetQuestion, {ResetCost}, reset);
}

// Spinning

void FortuneWheelUiController::OnSpinButton()
{
    // The timer is asked again here instead of relying on the button's look, and a running spin
    // blocks a second one.
    if (!spinRoutine.IsRunning() && Wheel().GetRemainingTime() <= 0)
        spinRoutine = StartRoutine(SpinAndSelectWinner());
}

Routine FortuneWheelUiController::SpinAndSelectWinner()
{
    canvasGroup->SetInteractable(false);
    ToggleButton(*spinButton, false);
    Wheel().SpinStarted();
    const auto seconds = static_cast<float>(spiningDurationInSeconds);
    RotationFeedback& spin = Rotation(Spin);
    spin.duration = seconds;
    spin.from = Vec3(0);
    // Negative angles turn the wheel backwards: 4 seconds at 2 turns per second go from 0 to -2880
    // degrees.
    spin.to = Vec3(0, 0, seconds * static_cast<float>(turnsPerSecond) * -360);
    spin.Play(wheel->Object().Position());
    indicatorRoutine = StartRoutine(IndicatorIcon());
    co_await RealSeconds(seconds);

    Random& random = GetWorld().GetRandom();
    // The winner is drawn only now, so the fast phase doesn't depend on it; place picks the spot
    // within the segment.
    const int winner = random.Int(0, Segments);
    const float place = random.Float(0, 1);
    // The win is recorded and saved before the wheel settles. If the game ends during the
    // animation, BeforeFeedbacks can still offer the prize at the next opening.
    Wheel().Win(winner);
    SaveProgress();
    RotationFeedback& settle = Rotation(Settle);
    // One turn more than the way that is left, so that the wheel never stops abruptly.
    settle.from = Vec3(0, 0, WheelAngle() + 360);
    // Winner 2 with place 0.5 gives 2.5 * 45 - 360 = -247.5, the same position as 112.5, which is
    // in segment 2. From an angle of 90 the wheel starts at 450 and turns 697.5 degrees, in the
    // same direction as before.
    settle.to = Vec3(0, 0, (static_cast<float>(winner) + place) * SegmentAngle - 360);
    settle.Play(wheel->Object().Position());
    co_await RealSeconds(settle.duration + BeforePrize);

    // The indicator routine has no end of its own. It is stopped before the winner is shown, so it
    // can't replace that icon.
    indicatorRoutine.Stop();
    ShowOnIndicator(winner);
    Utils::PlayInRealTime(wonFeedbacks);
    Wheel().SpinFinished();
    if (parent->IsActive()) { // otherwise it is offered when the player comes back
        wheelClaimPanel->Init(Wheel().Prize());
        canvasGroup->SetInteractable(true);
    }
    SaveProgress();
}

Routine FortuneWheelUiController::IndicatorIcon()
{
    // Starts with 0 because the spin starts from angle 0; the first tick comes when the wheel
    // leaves that segment.
    for (int shown = 0;;) {
        co_await EndOfFrame();
        // The remainder covers an angle that rounding has brought to exactly 360, where the
        // division gives 8 instead of 0.
        const int segment = static_cast<int>(WheelAngle() / SegmentAngle) % Segments;
        // Stores the new segment and compares the old one in one go, so the feedbacks play once
        // per change and not in each frame.
        if (std::exchange(shown, segment) == segment)
            continue;
        ShowOnIndicator(segment);
        Utils::PlayInRealTime(tickFeedbacks);
    }
}

RotationFeedback& FortuneWheelUiController::Rotation(size_t step) const
{
    // The wheel's sequence must hold rotation steps at both places, Settle first and Spin second;
    // a step of another type makes the cast throw.
    return dynamic_cast<RotationFeedback&>(wheel->Step(step));
}

float FortuneWheelUiController::WheelAngle() const
{
    // fmod keeps the sign, so a backward turn gives negative angles: -405 becomes -45 and then
    // 315, which is segment 7.
    const float angle = std::fmod(ToEuler(wheel->Object().LocalRotation()).z, 360.0f);
    return angle < 0 ? angle + 360 : angle;
}

void FortuneWheelUiController::ShowOnIndicator(int segment)
{
    // The segment must be from 0 to 7, as it isn't checked here.
    rewardsIndicator->SetSprite(rewardSlots[static_cast<size_t>(segment)]->GetIcon());
}

} // namespace Tovak
