#pragma once

#include <functional>

namespace Tovak {

struct PhoneNotificationData;

// One kind of phone, as the notification service sees it.
class IPhoneNotifcationsManager
{
public:
    virtual ~IPhoneNotifcationsManager() = default;
    virtual void Init() = 0;
    virtual void RequestPermissions(std::function<void(bool)> OnPermission) = 0;
    virtual void ScheduleOrUpdateNotification(const PhoneNotificationData& notificationData) = 0;
    virtual void CancelAllNotifications() = 0;
    virtual void CancelNotification(int id) = 0;
    virtual bool CheckPermissionStatus() = 0;
    virtual void ShowNotificationsSettings() = 0;
};

} // namespace Tovak
