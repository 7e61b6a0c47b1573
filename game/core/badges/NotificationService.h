/*
 * Implements the badge service with two maps keyed by kind, one for those who wait and one for
 * those who show it.
 */
#pragma once

#include "game/core/badges/INotificationService.h"

#include <map>

namespace Tovak {

class NotificationService : public INotificationService
{
public:
    void RegisterNotification(INotifier& notifier) override;
    void UnregisterNotification(INotifier& notifier) override;
    void RegisterHandler(INotificationHandler& handler) override;
    void UnregisterHandler(INotificationHandler& handler) override;
    std::vector<INotifier*> GetAllNotifications(const std::vector<NotificationType>& types) const override;
    std::vector<INotifier*> GetAllNotifications(NotificationType type) const override;

private:
    // Each stands once under its kind.
    std::map<NotificationType, std::vector<INotifier*>> notifications;
    // A handler stands under each kind it names, so it may be in several lists but only once in
    // each.
    std::map<NotificationType, std::vector<INotificationHandler*>> handlers;
};

} // namespace Tovak
