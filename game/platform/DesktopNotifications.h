#pragma once

#include "engine/scene/Ref.h"
#include "game/platform/Notifications.h"

#include <map>

namespace Engine {
class Component;
}

namespace Platform {

// Shows notifications through the desktop's own service while the game runs in the background. Those
// that fall due while it is closed are lost: nobody wakes a desktop game.
class DesktopNotifications : public Notifications
{
public:
    explicit DesktopNotifications(bool headless) : headless_(headless) {}
    ~DesktopNotifications() override;

    void RegisterChannel(const NotificationChannel&) override {}
    int Send(const Notification& notification, const std::string& channelId, int id) override;
    NotificationStatus StatusOf(int id) const override;
    void Update(int id, const Notification& notification, const std::string& channelId) override;
    void Cancel(int id) override;
    void CancelAll() override;

    bool HasPermission() const override { return isPermitted_; }
    void RequestPermission(std::function<void(PermissionReply)> answer) override;
    void OpenSettings() override;

    const std::map<int, Notification>& Scheduled() const { return scheduled_; }
    void SetPermitted(bool permitted) { isPermitted_ = permitted; } // as if in the device's settings
    // Shows what is due; `inForeground`: whether the player is looking at the game.
    void Deliver(std::chrono::sys_seconds now, bool inForeground);

private:
    void Watch();

    std::map<int, Notification> scheduled_;
    Engine::Ref<Engine::Component> watch_; // looks at the clock once the first one is scheduled
    bool headless_;
    bool isPermitted_ = true;
};

} // namespace Platform
