/*
 * Keeps the flag and the registration with the badge service in step.
 */
#include "game/core/badges/Notifier.h"

#include "game/core/ServiceProvider.h"
#include "game/core/badges/INotificationService.h"

namespace Tovak {

Notifier::~Notifier()
{
    // The derived part is already destroyed here, so handlers told of the removal can rely only on
    // what this class itself answers.
    auto* badges = hasNotification_ ? ServiceProvider::FindService<INotificationService>() : nullptr;
    if (badges)
        badges->UnregisterNotification(*this);
}

void Notifier::Notify()
{
    // Set before registering, because the handlers are told during that call and may ask for the
    // flag.
    hasNotification_ = true;
    Service<INotificationService>().RegisterNotification(*this);
}

void Notifier::ConsumeNotification()
{
    hasNotification_ = false;
    Service<INotificationService>().UnregisterNotification(*this);
}

} // namespace Tovak
