/*
 * Keeps notifiers and handlers in lists by kind and passes news of a notifier on to the handlers
 * of its kind, within the same call. A repeated registration adds no second entry but is announced
 * again, while a removal is announced only if the notifier was listed. The lists hold bare
 * pointers and own nothing.
 */
#include "game/core/badges/NotificationService.h"

#include "game/core/badges/INotificationHandler.h"
#include "game/core/badges/INotifier.h"

#include <algorithm>

namespace Tovak {

namespace {

template <class T> void Add(std::vector<T*>& list, T& item)
{
    if (std::find(list.begin(), list.end(), &item) == list.end())
        list.push_back(&item);
}

} // namespace

void NotificationService::RegisterNotification(INotifier& notifier)
{
    const NotificationType type = notifier.Type();
    Add(notifications[type], notifier);
    // Loops over a copy, because a handler may register or unregister handlers while it is being
    // told, which would invalidate iterators into the live list.
    for (INotificationHandler* handler : std::vector(handlers[type]))
        handler->OnNewNotification(notifier);
}

void NotificationService::UnregisterNotification(INotifier& notifier)
{
    const NotificationType type = notifier.Type();
    if (std::erase(notifications[type], &notifier) == 0)
        return;
    for (INotificationHandler* handler : std::vector(handlers[type]))
        handler->OnNotificationRemoved(notifier);
}

void NotificationService::RegisterHandler(INotificationHandler& handler)
{
    for (const NotificationType type : handler.NotificationTypes())
        Add(handlers[type], handler);
}

void NotificationService::UnregisterHandler(INotificationHandler& handler)
{
    // The kinds must be the same as at registration, or an entry stays behind in a list.
    for (const NotificationType type : handler.NotificationTypes())
        std::erase(handlers[type], &handler);
}

std::vector<INotifier*>
NotificationService::GetAllNotifications(const std::vector<NotificationType>& types) const
{
    std::vector<INotifier*> all;
    // A kind named twice gives its notifiers twice.
    for (const NotificationType type : types) {
        const std::vector<INotifier*> found = GetAllNotifications(type);
        all.insert(all.end(), found.begin(), found.end());
    }
    return all;
}

std::vector<INotifier*> NotificationService::GetAllNotifications(NotificationType type) const
{
    const auto found = notifications.find(type);
    return found == notifications.end() ? std::vector<INotifier*>() : found->second;
}

} // namespace Tovak
