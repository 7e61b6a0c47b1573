#pragma once

#include "engine/scene/Event.h"
#include "game/core/IService.h"

namespace Tovak {

struct PhoneNotificationData;

// Reminders on the phone, as far as the phone and the player allow them. Each start of the game
// cancels those of the last: schedule again after the save is loaded.
class IPhoneNotifcationsService : public IService
{
public:
    virtual Engine::Event<bool>& OnPermissionChanged() = 0;
    virtual Engine::Event<bool>& OnLocalPermissionChanged() = 0;
    virtual bool HasPermission() const = 0;      // the phone's
    virtual bool HasLocalPermission() const = 0; // the player's own switch
    // Does nothing unless both are given.
    virtual void ScheduleNotification(const PhoneNotificationData& data) = 0;
    virtual void CancelAllNotifications() = 0;
    virtual void CancelNotification(int id) = 0;
    // Returns the new state of the switch. Without the phone's permission it offers the way to its settings.
    virtual bool ChangeLocalNotificationPermission(bool wantedState) = 0;
};

} // namespace Tovak
