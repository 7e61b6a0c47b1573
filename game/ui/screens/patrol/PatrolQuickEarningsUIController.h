#pragma once

#include "engine/scene/Component.h"
#include "engine/text/Localization.h"
#include "game/core/time/DateTime.h"
#include "game/ui/framework/popups/PanelTransition.h"

namespace Engine {
class Button;
class Label;
} // namespace Engine

namespace Tovak {

class AdsButtonController;
class ButtonWithFeedbacks;

// Some hours of patrol at once, a few times a day: for gems or for a video.
class PatrolQuickEarningsUIController : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnStart() override;
    void Enable(bool enable);
    void Hide();

private:
    void Unsubscribe();
    void UpdateUI();
    void OnResetTimeUpdated(TimeSpan timeSpan);
    void SetAvailable(bool available);
    void OnGemsButton();
    void OnAdsButton();
    void ClaimRewards(bool payGems);

    Engine::Ref<Engine::Label> dollarEarnedText, xpEarnedText, gemText, attemptsText, timerText;
    Engine::Ref<AdsButtonController> adsButtonController;
    Engine::Ref<ButtonWithFeedbacks> adsButton, gemsButton, closeButton;
    Engine::Ref<Engine::Button> backgroundButton;
    Engine::LocalizedText localizedPatrolTimeText, question; // {0} is the price
    PanelTransition transition{*this};
};

} // namespace Tovak
