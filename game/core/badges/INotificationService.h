#pragma once

#include "game/core/IService.h"
#include "game/core/badges/NotificationType.h"

#include <vector>

namespace Tovak {

class INotificationHandler;
class INotifier;

// Brings together what waits for the player and the badges that say so. Both sides unregister
// before they go.
class INotificationService : public IService
{
public:
    // Tells the handlers of its kind each time, also when it was registered already.
    virtual void RegisterNotification(INotifier& notifier) = 0;
    virtual void UnregisterNotification(INotifier& notifier) = 0;
    // What is registered already is not announced: ask GetAllNotifications.
    virtual void RegisterHandler(INotificationHandler& handler) = 0;
    virtual void UnregisterHandler(INotificationHandler& handler) = 0;
    // Copies, so that a loop may consume what it finds.
    virtual std::vector<INotifier*> GetAllNotifications(const std::vector<NotificationType>& types) const = 0;
    virtual std::vector<INotifier*> GetAllNotifications(NotificationType type) const = 0;
};

} // namespace Tovak
