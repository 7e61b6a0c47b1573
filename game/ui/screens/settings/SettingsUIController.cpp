#include "game/ui/screens/settings/SettingsUIController.h"

#include "engine/content/Fields.h"
#include "engine/input/Input.h"
#include "engine/log/Log.h"
#include "engine/scene/World.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/campaign/ITutorialService.h"
#include "game/core/IGameTransitions.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ServiceProvider.h"
#include "game/core/quality/IQualityService.h"
#include "game/core/quality/QualitySettings.h"
#include "game/core/utils/StringUtils.h"
#include "game/online/OnlineServicesManager.h"
#include "game/online/account/IAuthService.h"
#include "game/online/account/IMobileServicesProvider.h"
#include "game/online/notifications/IPhoneNotifcationsService.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/framework/popups/IConfirmUIPanelService.h"
#include "game/ui/framework/popups/IInfoPanelUIService.h"

#include <cmath>

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<SettingsUIController> registration("SettingsUIController");

IConsentManager& Consent()
{
    return *OnlineServicesManager::Instance()->ConsentManager();
}

} // namespace

void SettingsUIController::Describe(Fields& f)
{
    UIScreenController::Describe(f);
    f("notificationsSlider", notificationsSlider)("notificationSliderButton", notificationSliderButton);
    f("musicSlider", musicSlider)("sfxSlider", sfxSlider)("qualitySlider", qualitySlider)("qualityText",
                                                                                          qualityText);
    f("adsTrackingSlider", adsTrackingSlider)("supportTrackingSlider", supportTrackingSlider);
    f("returnToHubButton", returnToHubButton)("deleteAccountButton", deleteAccountButton);
    f("keysText", keysText)("closeButton", closeButton);
    f("rateButton", rateButton)("restoreButton", restoreButton);
    f("trackingSettingsOptionsChangeMessage", trackingSettingsOptionsChangeMessage);
    f("exitLevelWarningLocalizedString", exitLevelWarningLocalizedString);
    f("exitMPWarningLocalizedString", exitMPWarningLocalizedString)("quitLocalizedString",
                                                                    quitLocalizedString);
    f("cancelLocalizedString", cancelLocalizedString);
    f("deleteAccountMessageLocalizedString", deleteAccountMessageLocalizedString);
    f("deleteAccountLabelLocalizedString", deleteAccountLabelLocalizedString);
    f("deleteSuccessMessageLocalizedString", deleteSuccessMessageLocalizedString);
    f("deleteFailedMessageLocalizedString", deleteFailedMessageLocalizedString);
}

void SettingsUIController::OnCreated()
{
    notificationsSlider->SetMin(0);
    notificationsSlider->SetMax(1);
    qualitySlider->Changed.Add(this, &SettingsUIController::OnQualityChanged);
    adsTrackingSlider->Changed.Add(this, &SettingsUIController::OnAdsTrackingChanged);
    supportTrackingSlider->Changed.Add(this, &SettingsUIController::OnSupportTrackingChanged);
    closeButton->AddListenerBeforeFeedbacks(this, &SettingsUIController::MoveBackward);
    restoreButton->Object().SetActive(false);
}

void SettingsUIController::OnStart()
{
    qualitySlider->SetMax(static_cast<float>(Service<IQualityService>().SettingsCount() - 1));
    notificationSliderButton->AddListenerBeforeFeedbacks(this, &SettingsUIController::OnNotificationButton);
    rateButton->AddListenerBeforeFeedbacks(this, &SettingsUIController::OnRate);
    deleteAccountButton->AddListenerBeforeFeedbacks(this, &SettingsUIController::OnDeleteAccount);
}

void SettingsUIController::BeforeFeedbacks(bool isIn)
{
    auto& notifications = Service<IPhoneNotifcationsService>();
    if (!isIn)
        return notifications.OnLocalPermissionChanged().Remove(
            this, &SettingsUIController::OnLocalPermissionChanged);
    qualitySlider->SetValue(static_cast<float>(Service<IQualityService>().GameQuality()));
    ShowQualityName();
    ShowReturnToHub();
    keysText->Object().SetActive(GetWorld().System<Input>().IsDesktop());
    ShowTracking();
    OnLocalPermissionChanged(notifications.HasPermission() && notifications.HasLocalPermission());
    notifications.OnLocalPermissionChanged().Add(this, &SettingsUIController::OnLocalPermissionChanged);
}

void SettingsUIController::OnTransitionFinished(bool isIn)
{
    if (isIn)
        return;
    Service<IConfirmUIPanelService>().Disable();
    pause.Release();
}

void SettingsUIController::ShowReturnToHub()
{
    const bool isOnline = Service<IMasterManagerService>().CurrentGameMode() == GameMode::MULTIPLAYER;
    const bool isPlaying = isOnline || Service<IGameTransitions>().CurrentState() == GameStateType::IN_MAP;
    // The way home from the first level leads through it, or past all lessons.
    const bool mayLeave = Service<ITutorialService>().FirstLevelTutorialPassed();
    returnToHubButton->Object().SetActive(isPlaying && mayLeave);
    if (isPlaying && !isOnline)
        pause.Hold();
}

void SettingsUIController::OnQualityChanged(float value)
{
    Service<IQualityService>().SetQuality(static_cast<GameQuality>(static_cast<int>(value)));
    ShowQualityName();
}

void SettingsUIController::ShowQualityName()
{
    if (const auto settings = Service<IQualityService>().CurrentSettings())
        qualityText->SetText(settings->NameLocalized);
}

void SettingsUIController::ShowTracking()
{
    const IConsentManager& consent = Consent();
    const bool mayChange = !consent.IsChild() && consent.CanModifyConsent();
    const auto show = [&](Slider& slider, bool isOn) {
        slider.SetValue(isOn && !consent.IsChild() ? 1.0f : 0.0f);
        slider.SetInteractable(mayChange);
    };
    show(*adsTrackingSlider, consent.AdsTracking());
    show(*supportTrackingSlider, consent.SupportTracking());
}

void SettingsUIController::OnAdsTrackingChanged(float value)
{
    const bool wanted = std::nearbyint(value) == 1;
    const bool before = Consent().AdsTracking();
    Consent().UpdateAdsTracking(wanted);
    if (wanted != before)
        TellThatConsentChanged();
    ShowTracking();
}

void SettingsUIController::OnSupportTrackingChanged(float value)
{
    const bool wanted = std::nearbyint(value) == 1;
    const bool before = Consent().SupportTracking();
    Consent().UpdateSupportTracking(wanted);
    if (wanted != before)
        TellThatConsentChanged();
    ShowTracking();
}

void SettingsUIController::TellThatConsentChanged()
{
    Service<IInfoPanelUIService>().Init({}, trackingSettingsOptionsChangeMessage.Get());
}

void SettingsUIController::OnLocalPermissionChanged(bool allowed)
{
    notificationsSlider->SetValue(allowed ? 1.0f : 0.0f);
}

void SettingsUIController::OnNotificationButton()
{
    const bool wanted = notificationsSlider->Value() != 1;
    OnLocalPermissionChanged(Service<IPhoneNotifcationsService>().ChangeLocalNotificationPermission(wanted));
}

void SettingsUIController::Setup(std::function<void()> ReturnToHubCallback)
{
    returnToHub = std::move(ReturnToHubCallback);
    returnToHubButton->AddListenerBeforeFeedbacks(this, &SettingsUIController::OnReturnToHub);
}

void SettingsUIController::OnReturnToHub()
{
    const auto leave = [this] {
        pause.Release(); // the way there takes game time
        returnToHub();
    };
    const bool isOnline = Service<IMasterManagerService>().CurrentGameMode() == GameMode::MULTIPLAYER;
    Service<IConfirmUIPanelService>().Init(
        leave, {}, isOnline ? exitMPWarningLocalizedString : exitLevelWarningLocalizedString,
        quitLocalizedString, cancelLocalizedString);
}

void SettingsUIController::OnRate()
{
    IMobileServicesProvider* provider = Service<IAuthService>().MobileServicesProvider();
    Log::Info(std::string("On rate button provider is null ") + StringUtils::Written(!provider));
    if (provider)
        provider->TryReview();
}

void SettingsUIController::OnDeleteAccount()
{
    const auto yes = [this] {
        CanvasGroup().SetInteractable(false); // who plays on meanwhile may miss that his account is gone
        Service<IAuthService>().DeleteAccount([this](bool success) { OnAccountDeleted(success); });
    };
    Service<IConfirmUIPanelService>().Init(yes, {}, deleteAccountMessageLocalizedString, {}, {},
                                           deleteAccountLabelLocalizedString, {.isFinal = true});
}

void SettingsUIController::OnAccountDeleted(bool success)
{
    Log::Info(std::string("On delete account completed! success-> ") + StringUtils::Written(success));
    CanvasGroup().SetInteractable(true);
    auto& info = Service<IInfoPanelUIService>();
    if (success)
        info.Init([this] { GetWorld().Quit(); }, deleteSuccessMessageLocalizedString.Get());
    else
        info.Init({}, deleteFailedMessageLocalizedString.Get());
}

} // namespace Tovak
