#include "game/ui/framework/notifications/NotificationsUIController.h"

#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/settings/Settings.h"
#include "game/core/ServiceProvider.h"
#include "game/core/localization/GlobalLocalizedStrings.h"
#include "game/core/localization/ILocalizationService.h"
#include "game/ui/framework/Utils.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/framework/notifications/NotificationUI.h"

namespace Tovak {

using namespace Engine;

namespace {

const RegisterComponent<NotificationsUIController> registration("NotificationsUIController");

constexpr const char* SHOW_NOTITFICATION_KEY = "Show_Notification";

std::shared_ptr<GlobalLocalizedStrings> Texts()
{
    return ServiceProvider::GetService<ILocalizationService>().GetLocalizationGlobalString();
}

} // namespace

void NotificationsUIController::Describe(Fields& fields)
{
    fields("notificationsList", notificationsList)("activateButton", activateButton);
    fields("showNotificationFeedbacks", showNotificationFeedbacks);
    fields("hideNotificationFeedbacks", hideNotificationFeedbacks);
}

void NotificationsUIController::OnEnabled()
{
    HideAll();
}

void NotificationsUIController::OnStart()
{
    activateButton->AddListenerBeforeFeedbacks(this, &NotificationsUIController::OnActivateButtonHandler);
    Show(Settings::GetInt(SHOW_NOTITFICATION_KEY, 1) == 1);
}

void NotificationsUIController::OnDisabled()
{
    HideAll();
}

void NotificationsUIController::DisplayNotification(const std::string& label, const std::string& content)
{
    notificationsList[lastActiveNotification++ % notificationsList.size()]->ShowNotification(label, content);
}

void NotificationsUIController::DisplayMission(const LocalizedText& name, uint32_t progress,
                                               uint32_t maxProgress, bool showProgress)
{
    const bool isComplete = progress >= maxProgress;
    if (!isComplete && !showProgress)
        return;
    const LocalizedText title =
        isComplete ? Texts()->MissionCompleteLocalizedText : Texts()->MissionUpdateLocalizedText;
    DisplayNotification(title.Get(), name.Get() + ": " + std::to_string(std::min(progress, maxProgress)) +
                                         "/" + std::to_string(maxProgress));
}

void NotificationsUIController::DisplayCollectable(const LocalizedText& name)
{
    DisplayNotification(Texts()->CollectablCompleteLocalizedText.Get(), name.Get());
}

void NotificationsUIController::OnActivateButtonHandler()
{
    Show(!isShowing);
    Settings::SetInt(SHOW_NOTITFICATION_KEY, isShowing ? 1 : 0);
    Settings::Flush();
}

void NotificationsUIController::Show(bool shown)
{
    isShowing = shown;
    Utils::PlayInRealTime(shown ? showNotificationFeedbacks : hideNotificationFeedbacks);
}

void NotificationsUIController::HideAll()
{
    lastActiveNotification = 0;
    for (const Ref<NotificationUI>& notification : notificationsList)
        if (notification)
            notification->Object().SetActive(false);
}

} // namespace Tovak
