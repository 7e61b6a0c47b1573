#pragma once

#include "engine/scene/Event.h"

#include <functional>

namespace Tovak {

// The player's age and what he allows to be tracked. A child is never tracked.
class IConsentManager
{
public:
    virtual ~IConsentManager() = default;
    virtual bool HasConsent() const = 0;
    virtual int Age() const = 0; // -1 before it was asked
    virtual bool IsChild() const = 0;
    virtual bool AdsTracking() const = 0;
    virtual bool SupportTracking() const = 0;
    // hasConsent, age, isChild, adsTracking, supportTracking
    virtual Engine::Event<bool, int, bool, bool, bool>& OnConsentChanged() = 0;
    // Asks the player; the action runs once his answer is stored.
    virtual void RequestConsent(std::function<void()> OnConsent) = 0;
    // Count from the next start on.
    virtual void UpdateAdsTracking(bool enable) = 0;
    virtual void UpdateSupportTracking(bool enable) = 0;
    virtual bool CanModifyConsent() const = 0;
    virtual void InvokeConsentChangedEvent() = 0;
};

} // namespace Tovak
