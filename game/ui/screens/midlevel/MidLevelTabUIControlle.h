/*
 * Declares a tab that reports to its screen through events and keeps no link back to it. The
 * screen calls Init once, then Enable on each change of choice; the tab raises its events as
 * selection and payment go on.
 */
#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "engine/text/Localization.h"
#include "game/campaign/levels/MidLevelData.h"

namespace Engine {
class FeedbackSequence;
class Label;
} // namespace Engine

namespace Tovak {

class AdsButtonController;
class AvailabilityManager;
class ButtonWithFeedbacks;

// One thing that the mid-level offer restores, for gems or a video.
class MidLevelTabUIControlle : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;

    void Init(std::shared_ptr<MidLevelData> data);
    void Enable(bool enable); // chosen or not

    Engine::Event<MidLevelTabUIControlle&> OnSelect;
    // A pair around a payment attempt: the first stops the screen's countdown, the second lets it
    // run on after a refusal.
    Engine::Event<> OnRestoreButton, OnRestoreButtonCanceled;
    Engine::Event<> OnAdClosed;

private:
    bool IsHealth() const { return type == MidLevelRestoreType::Health; }
    void UpdateGemsButton();
    void OnGemsButton();
    void OnAdsButton();

    MidLevelRestoreType type = MidLevelRestoreType::Health;
    Engine::Ref<ButtonWithFeedbacks> parentButton, gemsButton, adsButton;
    Engine::Ref<AdsButtonController> adsButtonController;
    Engine::Ref<Engine::Label> valueText, descriptionText, gemsCostText;
    Engine::Ref<AvailabilityManager> availabilityManager;
    Engine::Ref<Engine::FeedbackSequence> OnSelectFeedbacks, OnDeselectFeedbacks;
    Engine::LocalizedText localizedHealthRestoreText, localizedAmmunitionRestoreText;
    Engine::LocalizedText healthQuestion, ammunitionQuestion; // {0} is the price

    std::shared_ptr<MidLevelData> data;
    // Taken from data in Init, so that the price shown, checked and asked about is one number.
    int gemsCost = 0;
    bool isSelected = false;
};

} // namespace Tovak
