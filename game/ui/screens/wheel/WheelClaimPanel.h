#pragma once

#include "engine/scene/Component.h"
#include "game/ui/framework/popups/PanelTransition.h"

#include <memory>

namespace Engine {
class Image;
class Label;
} // namespace Engine

namespace Tovak {

class AdsButtonController;
class ButtonWithFeedbacks;
class Reward;

// Presents what the wheel gave, and hands it over: as it is, or twice as much after a video.
class WheelClaimPanel : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void Init(std::shared_ptr<Reward> reward); // of the wheel's service; nothing for none
    void Hide() { transition.Hide(); }

private:
    void OnClaim();
    void OnDouble();
    void OnAdRewarded();
    void OnAdClosed();
    void PlayGrantRewardParticles();

    std::shared_ptr<Reward> currentReward;
    bool isRewarded = false; // it was doubled
    Engine::Ref<ButtonWithFeedbacks> claimButton, x2Button;
    Engine::Ref<AdsButtonController> x2ButtonAds;
    Engine::Ref<Engine::Image> slotIcon;
    Engine::Ref<Engine::Label> rewardAmount;
    Engine::Ref<Engine::SceneObject> particlesLink; // they fly on while this is shown
    Engine::Ref<Engine::FeedbackSequence> doubledFeedbacks;
    PanelTransition transition{*this};
};

} // namespace Tovak
