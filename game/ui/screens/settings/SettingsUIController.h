#pragma once

#include "engine/scene/Pause.h"
#include "engine/text/Localization.h"
#include "game/ui/framework/navigator/UIScreenController.h"
#include "game/ui/screens/settings/ISettingsUIService.h"

namespace Engine {
class Label;
class Slider;
} // namespace Engine

namespace Tovak {

class ButtonWithFeedbacks;
class IConsentManager;

// Volumes, picture quality, consents, reminders and the account. Opened in a campaign level it
// pauses the game.
class SettingsUIController : public UIScreenController, public ISettingsUIService
{
public:
    void OnCreated() override;
    void OnStart() override;
    void Describe(Engine::Fields& fields) override;

    void BeforeFeedbacks(bool isIn) override;
    void OnTransitionFinished(bool isIn) override;

    IUIScreenController& GetController() override { return *this; }
    void Setup(std::function<void()> ReturnToHubCallback) override;
    Engine::Slider& MusicSlider() override { return *musicSlider; }
    Engine::Slider& SfxSlider() override { return *sfxSlider; }

private:
    void ShowReturnToHub();
    void OnQualityChanged(float value);
    void ShowQualityName();
    void ShowTracking();
    void OnAdsTrackingChanged(float value);
    void OnSupportTrackingChanged(float value);
    void TellThatConsentChanged();
    void OnLocalPermissionChanged(bool allowed);
    void OnNotificationButton();
    void OnReturnToHub();
    void OnRate();
    void OnDeleteAccount();
    void OnAccountDeleted(bool success);

    Engine::Ref<Engine::Slider> notificationsSlider, musicSlider, sfxSlider, qualitySlider;
    Engine::Ref<Engine::Slider> adsTrackingSlider, supportTrackingSlider;
    Engine::Ref<Engine::Label> qualityText, keysText;
    Engine::Ref<ButtonWithFeedbacks> notificationSliderButton, returnToHubButton, deleteAccountButton,
        closeButton;
    Engine::Ref<ButtonWithFeedbacks> rateButton, restoreButton;
    Engine::LocalizedText trackingSettingsOptionsChangeMessage;
    Engine::LocalizedText exitLevelWarningLocalizedString, exitMPWarningLocalizedString;
    Engine::LocalizedText quitLocalizedString, cancelLocalizedString;
    Engine::LocalizedText deleteAccountMessageLocalizedString, deleteAccountLabelLocalizedString;
    Engine::LocalizedText deleteSuccessMessageLocalizedString, deleteFailedMessageLocalizedString;
    std::function<void()> returnToHub;
    Engine::Pause pause;
};

} // namespace Tovak
