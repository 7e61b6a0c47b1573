#include "game/ui/framework/notifications/NotificationsUIController.h"

#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/settings/Settings.h"
#include "game/core/ServiceProvider.h"
#include "game/core/localization/GlobalLocalizedStrings.h"
#include "game/core/localization/ILocalizationService.h"
#include "game/liveops/ICollectablesService.h"
#include "game/liveops/IMissionsService.h"
#include "game/liveops/collectables/Collectable.h"
#include "game/liveops/collectables/CollectableRecord.h"
#include "game/liveops/missions/MissionAllData.h"
#include "game/liveops/missions/MissionData.h"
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
    return Service<ILocalizationService>().GetLocalizationGlobalString();
}

std::vector<std::shared_ptr<CollectableRecord>> Trophies()
{
    const auto* service = ServiceProvider::FindService<ICollectablesService>();
    return service ? service->Records() : std::vector<std::shared_ptr<CollectableRecord>>();
}

std::vector<std::shared_ptr<MissionAllData>> MissionSets()
{
    const auto* service = ServiceProvider::FindService<IMissionsService>();
    return service ? service->GetAllMissionAllData() : std::vector<std::shared_ptr<MissionAllData>>();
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
    Unsubscribe();
    Subscribe();
    HideAll();
}

void NotificationsUIController::OnStart()
{
    activateButton->AddListenerBeforeFeedbacks(this, &NotificationsUIController::OnActivateButtonHandler);
    Show(Settings::GetInt(SHOW_NOTITFICATION_KEY, 1) == 1);
}

void NotificationsUIController::OnDisabled()
{
    Unsubscribe();
    HideAll();
}

void NotificationsUIController::Subscribe()
{
    for (const auto& trophy : Trophies())
        if (!trophy->IsCompleted())
            trophy->OnCompleted.Add(this, &NotificationsUIController::OnCollectableCompleted);
    for (const auto& set : MissionSets()) {
        set->OnNewMissionsInit.Add(this, &NotificationsUIController::OnDailyMissionsReset);
        for (const auto& mission : set->CurrentMissions())
            if (!mission->IsCompleted())
                mission->OnProgress.Add(this, &NotificationsUIController::OnDailyMissionProgress);
    }
}

void NotificationsUIController::Unsubscribe()
{
    for (const auto& trophy : Trophies())
        trophy->OnCompleted.RemoveAllOf(this);
    for (const auto& set : MissionSets()) {
        set->OnNewMissionsInit.RemoveAllOf(this);
        for (const auto& mission : set->CurrentMissions())
            mission->OnProgress.RemoveAllOf(this);
    }
}

void NotificationsUIController::OnDailyMissionsReset()
{
    Unsubscribe();
    Subscribe();
}

void NotificationsUIController::DisplayNotification(const std::string& label, const std::string& content)
{
    notificationsList[lastActiveNotification++ % notificationsList.size()]->ShowNotification(label, content);
}

// Unfinished missions are told of only when they ask for it.
void NotificationsUIController::OnDailyMissionProgress(MissionData& mission, uint32_t currentProgress,
                                                       uint32_t maxProgress)
{
    const bool isComplete = currentProgress >= maxProgress;
    if (!isComplete && !mission.showProgressNotifications)
        return;
    const LocalizedText title =
        isComplete ? Texts()->MissionCompleteLocalizedText : Texts()->MissionUpdateLocalizedText;
    DisplayNotification(title.Get(), mission.LocalizedMissionName.Get() + ": " +
                                         std::to_string(std::min(currentProgress, maxProgress)) + "/" +
                                         std::to_string(maxProgress));
}

void NotificationsUIController::OnCollectableCompleted(Collectable& collectable)
{
    DisplayNotification(Texts()->CollectablCompleteLocalizedText.Get(), collectable.LocalizedName.Get());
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
