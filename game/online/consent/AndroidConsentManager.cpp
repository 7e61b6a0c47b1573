/*
 * Loads the player's age, consent and tracking choices from the device's settings and writes them
 * back when he answers the consent panel or flips a tracking switch. Wherever both are set
 * together, the child flag is worked out before the tracking flags, because being a child forces
 * both of them off.
 */
#include "game/online/consent/AndroidConsentManager.h"

#include "engine/settings/Settings.h"
#include "game/core/ServiceProvider.h"
#include "game/online/BackendConnection.h"
#include "game/ui/screens/popups/IConsentPanelUIService.h"

using namespace Engine;

namespace Tovak {

namespace {

constexpr const char* AgeKey = "user_age";
constexpr const char* ConsentKey = "user_consent";
constexpr const char* AdsTrackingKey = "user_ads_tracking";
constexpr const char* SupportTrackingKey = "user_support_tracking";

} // namespace

AndroidConsentManager::AndroidConsentManager(int childAgeLimit)
    : childAgeLimit(childAgeLimit), Age_(Settings::GetInt(AgeKey, -1))
{
    // An age of -1 means that nobody has answered yet, so the player counts neither as a child nor
    // as consenting.
    if (Age_ != -1) {
        // With a limit of 13, an age of 12 is a child and 13 is not.
        IsChild_ = Age_ < childAgeLimit;
        HasConsent_ = Settings::GetInt(ConsentKey) == 1;
    }
    AdsTracking_ = Settings::GetInt(AdsTrackingKey) == 1 && !IsChild_;
    SupportTracking_ = Settings::GetInt(SupportTrackingKey) == 1 && !IsChild_;
}

void AndroidConsentManager::RequestConsent(std::function<void()> OnConsent)
{
    const auto answer = [this, OnConsent](bool hasConsent, int age, bool, bool adsTracking,
                                          bool supportTracking) {
        // Storing comes first, so the action already sees the new answers.
        Store(hasConsent, age, adsTracking, supportTracking);
        if (OnConsent)
            OnConsent();
    };
    Service<IConsentPanelUIService>().Enable(WhileAlive(*this, answer), childAgeLimit, false, Age_);
}

void AndroidConsentManager::Store(bool hasConsent, int age, bool adsTracking, bool supportTracking)
{
    HasConsent_ = hasConsent;
    Age_ = age;
    IsChild_ = age < childAgeLimit;
    AdsTracking_ = adsTracking && !IsChild_;
    SupportTracking_ = supportTracking && !IsChild_;
    Settings::SetInt(ConsentKey, HasConsent_);
    Settings::SetInt(AgeKey, Age_);
    Settings::SetInt(AdsTrackingKey, AdsTracking_);
    Settings::SetInt(SupportTrackingKey, SupportTracking_);
    // Written out before the event, so listeners hear only of answers that were handed to the
    // settings.
    Settings::Flush();
    InvokeConsentChangedEvent();
}

void AndroidConsentManager::InvokeConsentChangedEvent()
{
    consentChanged_(HasConsent_, Age_, IsChild_, AdsTracking_, SupportTracking_);
}

void AndroidConsentManager::UpdateAdsTracking(bool enable)
{
    UpdateTracking(AdsTracking_, AdsTrackingKey, enable);
}

void AndroidConsentManager::UpdateSupportTracking(bool enable)
{
    UpdateTracking(SupportTracking_, SupportTrackingKey, enable);
}

void AndroidConsentManager::UpdateTracking(bool& tracking, const char* key, bool enable)
{
    // A child's switches cannot be turned on here, and an unchanged value costs no write. The
    // consent event is not raised by this path.
    if (IsChild_ || tracking == enable)
        return;
    tracking = enable;
    Settings::SetInt(key, enable);
    Settings::Flush();
}

} // namespace Tovak
