/*
 * Declares the consent manager that answers from memory and mirrors each change into the settings.
 * The getters need no reading of settings, since the constructor loads the values once.
 */
#pragma once

#include "engine/scene/Trackable.h"
#include "game/online/consent/IConsentManager.h"

namespace Tovak {

// Keeps the player's answers on this device.
class AndroidConsentManager : public Engine::Trackable, public IConsentManager
{
public:
    explicit AndroidConsentManager(int childAgeLimit);

    bool HasConsent() const override { return HasConsent_; }
    int Age() const override { return Age_; }
    bool IsChild() const override { return IsChild_; }
    bool AdsTracking() const override { return AdsTracking_; }
    bool SupportTracking() const override { return SupportTracking_; }
    Engine::Event<bool, int, bool, bool, bool>& OnConsentChanged() override { return consentChanged_; }
    void RequestConsent(std::function<void()> OnConsent) override;
    void UpdateAdsTracking(bool enable) override;
    void UpdateSupportTracking(bool enable) override;
    bool CanModifyConsent() const override { return true; }
    void InvokeConsentChangedEvent() override;

private:
    // Takes a full answer from the panel, saves it and raises the event.
    void Store(bool hasConsent, int age, bool adsTracking, bool supportTracking);
    // Shared by both switches: the reference and the key must belong to the same setting.
    void UpdateTracking(bool& tracking, const char* key, bool enable);

    // Ages below this are children.
    int childAgeLimit;
    // -1 until the player has answered.
    int Age_;
    bool HasConsent_ = false;
    bool IsChild_ = false;
    bool AdsTracking_ = false;
    bool SupportTracking_ = false;
    Engine::Event<bool, int, bool, bool, bool> consentChanged_;
};

} // namespace Tovak
