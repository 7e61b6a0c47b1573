/*
 * Declares the card for one mission, which it follows from Setup until OnDisabled or the next
 * Setup.
 */
#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/ThemeColor.h"

#include <memory>

namespace Engine {
class Image;
class Label;
class Slider;
class Sprite;
} // namespace Engine

namespace Tovak {

class ButtonWithFeedbacks;
class MissionData;

// One mission of the set that is shown.
class MissionInfoUI : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnDisabled() override;
    void Setup(std::shared_ptr<MissionData> mission);
    void Activate(bool active) { Object().SetActive(active); }

private:
    void Unfollow();
    void SetClaimAvailablility();
    // The counts come as parameters, so Setup can call it for the first drawing just as the event
    // does later.
    void OnProgress(MissionData& mission, uint32_t progress, uint32_t total);
    void OnClaimed();
    void OnClaimButton();

    // Null while nothing is followed. SetClaimAvailablility and OnClaimButton dereference it, so
    // they may run only between Setup and Unfollow.
    std::shared_ptr<MissionData> mission;
    Engine::Ref<Engine::Image> missionIcon, sliderFillImage, moneyImage, frame;
    Engine::Ref<Engine::Label> missionNameText, descriptionText, rewardAmountText, progressSliderText;
    Engine::Ref<Engine::Slider> progressSlider;
    Engine::Ref<ButtonWithFeedbacks> claimButton;
    Engine::Ref<Engine::SceneObject> completedText, moneyClaimObject;
    std::shared_ptr<Engine::Sprite> dollarSprite, gemSprite;
    Engine::ThemeColor dollarColor, gemColor;
};

} // namespace Tovak
