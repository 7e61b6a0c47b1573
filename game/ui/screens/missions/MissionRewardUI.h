/*
 * Declares a component that holds one shared mission set and has widgets for its progress, its
 * remaining time, its reward slots and a claim button. Init hands the set over; OnProgress,
 * OnTimeUpdated and OnClaimButton have the shape of handlers for its changes and for the tap.
 */
#pragma once

#include "engine/scene/Component.h"
#include "engine/text/Localization.h"
#include "game/core/time/DateTime.h"

#include <memory>
#include <vector>

namespace Engine {
class FeedbackSequence;
class Image;
class Label;
class Slider;
} // namespace Engine

namespace Tovak {

class ButtonWithFeedbacks;
class MissionAllData;
class RewardSlotUI;

// What completing the whole set is worth, and how long it runs.
class MissionRewardUI : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnDisabled() override;
    void Init(std::shared_ptr<MissionAllData> missionAllData);

private:
    void Unfollow();
    void SetClaimButtonAvailable();
    void OnProgress(int progress, int total);
    void OnTimeUpdated(TimeSpan timeLeft);
    void OnClaimButton();

    // Null until Init gives it a set; shared ownership keeps that set alive for as long as this
    // component holds it.
    std::shared_ptr<MissionAllData> missionAllData;
    Engine::Ref<Engine::Image> backgroundImage;
    Engine::Ref<Engine::Label> descriptionText, timerText, claimButtonText, progressSliderText;
    std::vector<Engine::Ref<RewardSlotUI>> rewardSlotsUI;
    Engine::Ref<ButtonWithFeedbacks> claimButton;
    Engine::LocalizedText localizedTimerText, claimLocalizedString, claimedLocalizedString;
    Engine::Ref<Engine::Slider> progressSlider;
    Engine::Ref<Engine::FeedbackSequence> claimFeedbacks;
};

} // namespace Tovak
