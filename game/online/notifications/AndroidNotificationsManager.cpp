/*
 * Turns the game's reminders into notifications of the phone and passes them on through the
 * platform services. Init registers the one channel that each notification is sent on, so it has
 * to come before scheduling. Permission is asked through the phone once, and a flag in the
 * settings makes later requests read the current status instead.
 */
#include "game/online/notifications/AndroidNotificationsManager.h"

#include "engine/content/Fields.h"
#include "engine/log/Log.h"
#include "engine/settings/Settings.h"
#include "game/core/utils/StringUtils.h"
#include "game/online/notifications/PhoneNotificationData.h"
#include "game/platform/Services.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<AndroidNotificationsManager> registration("AndroidNotificationsManager");

constexpr const char* PermissionName = "android.permission.POST_NOTIFICATIONS";

Platform::Notifications& Phone()
{
    return *Platform::Services::Get().notifications;
}

// Each text ends in a space because the permission's name is put right behind it in the log.
const char* Spelled(Platform::PermissionReply reply)
{
    switch (reply) {
    case Platform::PermissionReply::Granted:
        return "GRANTED ";
    case Platform::PermissionReply::Denied:
        return "DENIED ";
    default:
        return "DENIED DONT ASK AGAIN ";
    }
}

} // namespace

void AndroidNotificationsManager::Describe(Fields& fields)
{
    fields("defaultLargeIconId", defaultLargeIconId)("defaultSmallIconId", defaultSmallIconId)("defaultGroup",
                                                                                               defaultGroup);
}

void AndroidNotificationsManager::Init()
{
    // Android does not show a notification whose channel is unknown, so this registration must
    // come before the first Send.
    Platform::NotificationChannel channel;
    channel.id = DEFAULT_CHANNEL_ID;
    channel.name = DEFAULT_CHANNEL_NAME;
    channel.description = DEFAULT_CHANNEL_DESCRIPTION;
    Phone().RegisterChannel(channel);
}

// The phone's own question comes at most once for each installation.
void AndroidNotificationsManager::RequestPermissions(std::function<void(bool)> OnPermission)
{
    const bool hasAsked = Settings::GetInt(HAS_ASKED_FOR_PERMISSION) == 1;
    Log::Info(std::string("PHONE NOTIFICATIONS ~ ASK FOR PERMISSION! has already asked-> ") +
              StringUtils::Written(hasAsked));
    // From the second request on, the callback runs before this method returns, with the
    // permission as it stands now. The callback must not be empty, as it is called unchecked.
    if (hasAsked)
        return OnPermission(CheckPermissionStatus());
    // Saved before the question appears, so a game closed in the middle of it still counts as
    // having asked.
    Settings::SetInt(HAS_ASKED_FOR_PERMISSION, 1);
    Settings::Flush();
    Phone().RequestPermission([OnPermission](Platform::PermissionReply reply) {
        Log::Info(std::string("PHONE NOTIFICATIONS ~ PERMISSION ") + Spelled(reply) + PermissionName);
        // Both kinds of refusal reach the caller as false; only the log tells them apart.
        OnPermission(reply == Platform::PermissionReply::Granted);
    });
}

bool AndroidNotificationsManager::CheckPermissionStatus()
{
    const bool hasPermission = Phone().HasPermission();
    Log::Info(std::string("Notifications ~ Android ~ has authrized permissions ") +
              StringUtils::Written(hasPermission));
    return hasPermission;
}

void AndroidNotificationsManager::ScheduleOrUpdateNotification(const PhoneNotificationData& notificationData)
{
    Log::Info("Schedule notification");
    Platform::Notification notification;
    notification.title = notificationData.title;
    notification.text = notificationData.message;
    notification.smallIcon = defaultSmallIconId;
    // Only the large icon can differ for each reminder; the small one and the group come from this
    // component's fields.
    notification.largeIcon =
        notificationData.largeIconId.empty() ? defaultLargeIconId : notificationData.largeIconId;
    notification.fireTime = notificationData.timeUTF;
    notification.group = defaultGroup;
    notification.repeatInterval = notificationData.repeatSpan;
    const int id = notificationData.id;
    // If reminder 7 is still waiting, it is changed in place. If the phone no longer lists it as
    // scheduled, it is sent anew under 7. An id of 0 skips the status query and goes straight to
    // Send.
    if (id != 0 && Phone().StatusOf(id) == Platform::NotificationStatus::Scheduled)
        Phone().Update(id, notification, DEFAULT_CHANNEL_ID);
    else
        Phone().Send(notification, DEFAULT_CHANNEL_ID, id);
}

void AndroidNotificationsManager::CancelNotification(int id)
{
    // Zero names no particular reminder, so there is nothing to cancel; those sent with 0 can be
    // removed here only by CancelAllNotifications.
    if (id != 0)
        Phone().Cancel(id);
}

void AndroidNotificationsManager::CancelAllNotifications()
{
    Log::Info("Notifications ~ Cancel ALl!");
    Phone().CancelAll();
}

void AndroidNotificationsManager::ShowNotificationsSettings()
{
    Phone().OpenSettings();
}

} // namespace Tovak
