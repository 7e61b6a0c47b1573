#pragma once

#include <chrono>
#include <functional>
#include <optional>
#include <string>

namespace Platform {

struct NotificationChannel
{
    std::string id, name, description;
    int importance = 3;
    bool bypassesDoNotDisturb = false;
    bool showsBadge = true;
    bool lights = true;
    bool vibrates = true;
    bool isPublic = true; // shown in full on a locked screen
};

struct Notification
{
    std::string title, text;
    std::string smallIcon, largeIcon;
    std::string group;
    int number = 1;
    std::chrono::sys_seconds fireTime; // UTC
    std::optional<std::chrono::seconds> repeatInterval;
    bool showInForeground = false;
};

enum class NotificationStatus
{
    Unknown = 0,
    Scheduled = 1,
    Delivered = 2
};

enum class PermissionReply
{
    Granted,
    Denied,
    DeniedForGood // don't ask again
};

// Notifications that the device shows by itself later on, and the player's permission for them.
class Notifications
{
public:
    virtual ~Notifications() = default;

    virtual void RegisterChannel(const NotificationChannel& channel) = 0;
    // An id of 0 lets the device choose one. Returns the id.
    virtual int Send(const Notification& notification, const std::string& channelId, int id = 0) = 0;
    virtual NotificationStatus StatusOf(int id) const = 0;
    virtual void Update(int id, const Notification& notification, const std::string& channelId) = 0;
    virtual void Cancel(int id) = 0;
    virtual void CancelAll() = 0;

    virtual bool HasPermission() const = 0;
    virtual void RequestPermission(std::function<void(PermissionReply)> answer) = 0;
    virtual void OpenSettings() = 0; // the device's own page about this game
};

} // namespace Platform
