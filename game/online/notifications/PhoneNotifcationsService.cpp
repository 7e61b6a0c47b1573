/*
 * Stands between the game and the phone's notifications and lets a reminder through only while the
 * phone's permission and the player's switch are both on. OnStart creates the manager for the
 * phone, clears old reminders, publishes the service and then asks for permission. The answer, and
 * each later return to the game, goes through OnPermissionUpdated, which informs the listeners.
 */
#include "game/online/notifications/PhoneNotifcationsService.h"

#include "engine/content/Content.h"
#include "engine/content/Fields.h"
#include "engine/log/Log.h"
#include "engine/scene/SceneObject.h"
#include "engine/settings/Settings.h"
#include "game/core/ServiceProvider.h"
#include "game/core/TypeName.h"
#include "game/core/utils/StringUtils.h"
#include "game/online/BackendConnection.h"
#include "game/online/notifications/IPhoneNotifcationsManager.h"
#include "game/online/notifications/PhoneNotificationData.h"
#include "game/ui/framework/popups/IConfirmUIPanelService.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<PhoneNotifcationsService> registration("PhoneNotifcationsService");

constexpr const char* NotificationsOnKey = "notificationsOn";

} // namespace

void PhoneNotifcationsService::Describe(Fields& fields)
{
    fields("notificationsManagerTemplate", notificationsManagerTemplate)(
        "turnOnAppNotificicationsTitleLocalized", turnOnAppNotificicationsTitleLocalized)(
        "turnOnAppNotificicationsMessageLocalized", turnOnAppNotificicationsMessageLocalized)(
        "goToSettingsLocalizedString", goToSettingsLocalizedString)("backLocalizedString",
                                                                    backLocalizedString);
}

void PhoneNotifcationsService::OnStart()
{
    // The switch counts as on if it was never stored.
    HasLocalPermission_ = Settings::GetInt(NotificationsOnKey, 1) == 1;
    notificationsManager =
        Instantiate(notificationsManagerTemplate, &Object()).Find<IPhoneNotifcationsManager>();
    // Stops the start here, since the methods below use the manager without a null check.
    if (!notificationsManager)
        throw std::runtime_error(notificationsManagerTemplate + " has no notifications manager");
    notificationsManager->Init();
    if (!NotificationsEnabled()) // always so here: the reminders of the last run end with this one's start
        notificationsManager->CancelAllNotifications();
    // Published only once the manager exists, because callers may schedule or cancel right away.
    ServiceProvider::AddOrReplaceService<IPhoneNotifcationsService>(this);
    Log::Info("Start Notifications manager " + FullNameOf(typeid(*notificationsManager)));
    const auto answer = [this](bool hasPermission) { OnPermissionUpdated(hasPermission); };
    // Comes last because the answer may arrive before this call returns, and handling it needs the
    // manager and the loaded switch.
    notificationsManager->RequestPermissions(WhileAlive(*this, answer));
}

void PhoneNotifcationsService::OnApplicationPause(bool paused)
{
    Log::Info(std::string("Notifications ~ Pause ") + StringUtils::Written(paused));
    // The player may have changed the permission in the phone's settings meanwhile, so it is read
    // again on return. The null check covers a pause that comes before OnStart.
    if (!paused && notificationsManager)
        OnPermissionUpdated(notificationsManager->CheckPermissionStatus());
}

void PhoneNotifcationsService::OnPermissionUpdated(bool hasPermission)
{
    Log::Info(std::string("Notifications ~ HAS PERMISSION-> ") + StringUtils::Written(hasPermission));
    HasPermission_ = hasPermission;
    if (HasPermission_ != HasLocalPermission_)
        SetLocalPermission(hasPermission);
    // Raised on each check, even when the permission is the same as before.
    permissionChanged_(hasPermission);
}

void PhoneNotifcationsService::SetLocalPermission(bool on)
{
    Settings::SetInt(NotificationsOnKey, on);
    Settings::Flush();
    HasLocalPermission_ = on;
    // Turning the switch off also removes what is already scheduled. The event comes last, so
    // listeners find the new state in place.
    if (!on)
        CancelAllNotifications();
    localPermissionChanged_(on);
}

bool PhoneNotifcationsService::ChangeLocalNotificationPermission(bool wantedState)
{
    // Only turning on needs the phone's permission. Without it the switch is left alone and the
    // pop-up leads to the settings; turning off passes straight through.
    if (wantedState && !HasPermission_) {
        const auto showSettings = [this] { notificationsManager->ShowNotificationsSettings(); };
        Service<IConfirmUIPanelService>().Init(
            {}, WhileAlive(*this, showSettings), turnOnAppNotificicationsMessageLocalized,
            backLocalizedString, goToSettingsLocalizedString, turnOnAppNotificicationsTitleLocalized);
        return false;
    }
    SetLocalPermission(wantedState);
    return wantedState;
}

void PhoneNotifcationsService::ScheduleNotification(const PhoneNotificationData& data)
{
    // A refused reminder is dropped, not queued, so it must be scheduled again once both are on.
    if (NotificationsEnabled())
        notificationsManager->ScheduleOrUpdateNotification(data);
}

void PhoneNotifcationsService::CancelAllNotifications()
{
    notificationsManager->CancelAllNotifications();
}

void PhoneNotifcationsService::CancelNotification(int id)
{
    notificationsManager->CancelNotification(id);
}

} // namespace Tovak
