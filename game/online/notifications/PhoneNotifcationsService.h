/*
 * Declares the gate for reminders, which keeps the phone's permission and the player's switch
 * apart and has an event for each. The work on the phone is left to a manager that OnStart
 * creates.
 */
#pragma once

#include "engine/scene/Component.h"
#include "engine/text/Localization.h"
#include "game/online/notifications/IPhoneNotifcationsService.h"

#include <string>

namespace Tovak {

class IPhoneNotifcationsManager;

// Decides whether reminders may be scheduled: the phone must allow it, and the player want it.
class PhoneNotifcationsService : public Engine::Component, public IPhoneNotifcationsService
{
public:
    void OnStart() override;
    void OnApplicationPause(bool paused) override;
    void Describe(Engine::Fields& fields) override;

    Engine::Event<bool>& OnPermissionChanged() override { return permissionChanged_; }
    Engine::Event<bool>& OnLocalPermissionChanged() override { return localPermissionChanged_; }
    bool HasPermission() const override { return HasPermission_; }
    bool HasLocalPermission() const override { return HasLocalPermission_; }
    // False until the first permission check, whatever the switch says, so nothing can be
    // scheduled before that.
    bool NotificationsEnabled() const { return HasPermission_ && HasLocalPermission_; }
    void ScheduleNotification(const PhoneNotificationData& data) override;
    void CancelAllNotifications() override;
    void CancelNotification(int id) override;
    bool ChangeLocalNotificationPermission(bool wantedState) override;

private:
    // Takes both the reply to the request and the check made on return to the game.
    void OnPermissionUpdated(bool hasPermission);
    // Stores the switch, and cancels all reminders when it goes off.
    void SetLocalPermission(bool on);

    // Names the template to instantiate; it must carry an IPhoneNotifcationsManager, or OnStart
    // throws.
    std::string notificationsManagerTemplate;
    Engine::LocalizedText turnOnAppNotificicationsTitleLocalized, turnOnAppNotificicationsMessageLocalized;
    Engine::LocalizedText goToSettingsLocalizedString, backLocalizedString;

    bool HasPermission_ = false; // until the first check
    // Loaded from the settings in OnStart.
    bool HasLocalPermission_ = false;
    IPhoneNotifcationsManager* notificationsManager = nullptr; // on a child object
    Engine::Event<bool> permissionChanged_, localPermissionChanged_;
};

} // namespace Tovak
