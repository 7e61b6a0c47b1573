/*
 * Declares the panel component behind the consent service. Enable fills the last three fields, and
 * the private handlers read them when the age changes or the player confirms, so they hold the
 * terms of the latest Enable.
 */
#pragma once

#include "engine/scene/Component.h"
#include "game/ui/framework/popups/PanelTransition.h"
#include "game/ui/screens/popups/IConsentPanelUIService.h"

namespace Engine {
class Button;
class FeedbackSequence;
class Label;
class Slider;
} // namespace Engine

namespace Tovak {

class AvailabilityManager;
class ButtonWithFeedbacks;

// Asks for the player's age and his two consents. A child is not asked for the latter.
class ConsentUIController : public Engine::Component, public IConsentPanelUIService
{
public:
    void OnCreated() override;
    void Describe(Engine::Fields& fields) override;

    void Enable(ConsentChangedDelegate OnConsent, int childAgeLimit, bool forceConsentsOff, int age) override;
    void Disable() override;
    void Dispose() override;

private:
    // The controls of one consent. The slider holds the choice, the button flips it, and the other
    // two are locked or opened along with it. Giving both consents the same shape lets setup and
    // refresh loop over them.
    struct Tracking
    {
        Engine::Ref<Engine::Slider> slider;
        Engine::Ref<Engine::Button> button;
        Engine::Ref<AvailabilityManager> availability;
    };
    int Age() const;
    void OnAgeChanged();
    void RefreshTracking();
    void OnTrackingChanged();
    void OnConfirm();
    void OnReject();

    Engine::Ref<Engine::SceneObject> innerFrame;
    Engine::Ref<Engine::Slider> ageSlider;
    Engine::Ref<Engine::Label> ageText;
    Tracking ads, support;
    Engine::Ref<ButtonWithFeedbacks> confirmButton, rejectButton;
    Engine::Ref<Engine::FeedbackSequence> onConsentSliderFeedbacks;
    PanelTransition transition{*this};

    ConsentChangedDelegate OnConsent;
    // The first age that no longer counts as a child's.
    int childAgeLimit = 0;
    bool forceConsentsOff = false;
};

} // namespace Tovak
