#pragma once

#include "engine/text/Localization.h"
#include "game/core/ISubscriber.h"
#include "game/core/events/CombatEvents.h"
#include "game/ui/framework/Countdown.h"
#include "game/ui/framework/navigator/UIScreenController.h"

namespace Engine {
class Label;
}

namespace Tovak {

class AvailabilityManager;
class ButtonWithFeedbacks;
class RevivalData;

// Offers to bring the fallen hero back, for gems or a video. Whoever lets the time pass loses the level.
class RevivalUIController : public UIScreenController,
                            public ISubscriber<OnWaitingForRevivalEventArgs>,
                            public ISubscriber<OnRevivalEventArgs>
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnStart() override;
    void OnApplicationFocus(bool focused) override;

    void BeforeFeedbacks(bool isIn) override;
    void Handler(const void* sender, const OnWaitingForRevivalEventArgs& e) override;
    void Handler(const void* sender, const OnRevivalEventArgs& e) override;

private:
    void CountIfAttended();
    void UpdateTimer(int timer);
    void ShowGemsOption(int gems);
    void OnReviveWithGems();
    void OnReviveWithAds();
    void OnRevive();
    void Decline();
    bool Choose();
    void ChooseAgain();

    Engine::Ref<ButtonWithFeedbacks> closeButton, reviveWithGemsButton, reviveWithAdsButton;
    Engine::Ref<AvailabilityManager> gemsParentAvailabilityManager;
    Engine::Ref<Engine::Label> reviveWithGemsText, timerText;
    int waitTime = 5; // seconds
    std::shared_ptr<RevivalData> revivalData;
    Engine::LocalizedText question; // {0} is the price

    Countdown countdown{*this, [this](int seconds) { UpdateTimer(seconds); }, [this] { Decline(); }};
    bool isOpen = false;     // the offer: somebody is down
    bool isShown = false;    // it may be covered
    bool hasChosen = false;  // the first answer counts, also while it is being carried out
    bool isDeclined = false; // by the close button
    bool isAway = false;     // the player, in another window
};

} // namespace Tovak
