#pragma once

#include "game/core/badges/NotificationType.h"

#include <vector>

namespace Tovak {

class INotifier;

// A screen or widget that shows badges.
class INotificationHandler
{
public:
    virtual ~INotificationHandler() = default;
    virtual const std::vector<NotificationType>& NotificationTypes() const = 0;
    virtual void OnNewNotification(INotifier& notifier) = 0;
    virtual void OnNotificationRemoved(INotifier& notifier) = 0;
};

} // namespace Tovak
