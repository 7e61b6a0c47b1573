#pragma once

#include "game/core/IService.h"
#include "game/online/consent/ConsentChangedDelegate.h"

namespace Tovak {

// The pop-up that asks for the player's age and his consents. Refusing it quits the game.
class IConsentPanelUIService : public IService
{
public:
    // An age of -1 leaves the slider where it is.
    virtual void Enable(ConsentChangedDelegate OnConsent, int childAgeLimit, bool forceConsentsOff,
                        int age) = 0;
    virtual void Disable() = 0;
};

} // namespace Tovak
