/*
 * Declares the Android side of the phone notifications, a component whose icons and group come
 * from its fields. The channel constants are shared by registering and sending.
 */
#pragma once

#include "engine/scene/Component.h"
#include "game/online/notifications/IPhoneNotifcationsManager.h"

#include <string>

namespace Tovak {

// Hands reminders to the phone's own notifications, all on one channel.
class AndroidNotificationsManager : public Engine::Component, public IPhoneNotifcationsManager
{
public:
    // Registering and sending must use the same id, or notifications would go to a channel that
    // was never set up.
    static constexpr const char* DEFAULT_CHANNEL_ID = "default_channel_id";
    static constexpr const char* DEFAULT_CHANNEL_NAME = "All";
    static constexpr const char* DEFAULT_CHANNEL_DESCRIPTION = "All Notifications";
    // Settings key; under another name, installations that were already asked would be asked
    // again.
    static constexpr const char* HAS_ASKED_FOR_PERMISSION = "hasAskedForPermission";

    void Describe(Engine::Fields& fields) override;

    void Init() override;
    void RequestPermissions(std::function<void(bool)> OnPermission) override;
    void ScheduleOrUpdateNotification(const PhoneNotificationData& notificationData) override;
    void CancelAllNotifications() override;
    void CancelNotification(int id) override;
    bool CheckPermissionStatus() override;
    void ShowNotificationsSettings() override;

private:
    // The large icon stands in when a reminder brings none of its own.
    std::string defaultLargeIconId, defaultSmallIconId, defaultGroup;
};

} // namespace Tovak
