/*
 * Shows one set of missions, picked by mode and period, with its cards, its common reward and the
 * news dots on the tabs. Tab listeners and BeforeFeedbacks go through Show, which stores the
 * choice and calls Refresh; Refresh fetches the set, fills the cards and follows the set's
 * OnNewMissionsInit, so that a renewed set is drawn again. The dots are worked out separately by
 * RefreshNotifications, which also answers the notification service while the screen is registered
 * with it.
 */
#include "engine/content/Fields.h"
#include "engine/ui/Image.h"
#include "engine/ui/Sprite.h"
#include "game/core/ServiceProvider.h"
#include "game/core/badges/INotificationHandler.h"
#include "game/core/badges/INotificationService.h"
#include "game/liveops/IMissionsService.h"
#include "game/liveops/missions/MissionAllData.h"
#include "game/ui/framework/badges/NotificationIconUI.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/framework/layout/AvailabilityManager.h"
#include "game/ui/framework/navigator/ServiceScreen.h"
#include "game/ui/screens/missions/IDailyMissionsUIService.h"
#include "game/ui/screens/missions/MissionInfoUI.h"
#include "game/ui/screens/missions/MissionRewardUI.h"

namespace Tovak {

using namespace Engine;

namespace {

// The enum values also serve as indexes into periodButtons and periodNotifications, so they must
// be 0, 1 and 2, and both lists must follow them.
constexpr MissionPeriodicalType Periods[] = {MissionPeriodicalType::DAILY, MissionPeriodicalType::WEEKLY,
                                             MissionPeriodicalType::MONTHLY};

// Shows one set of missions at a time: of the campaign or online, for the day, the week or the month.
class DailyMissionsUIController : public ServiceScreen<IDailyMissionsUIService>, public INotificationHandler
{
public:
    void Describe(Fields& fields) override;
    void OnStart() override;
    void OnDestroyed() override;
    void BeforeFeedbacks(bool isIn) override;

    const std::vector<NotificationType>& NotificationTypes() const override { return notificationTypes; }
    void OnNewNotification(INotifier&) override { RefreshNotifications(); }
    void OnNotificationRemoved(INotifier&) override { RefreshNotifications(); }

private:
    void Show(MissionMode mode, MissionPeriodicalType period);
    void Refresh();
    void RefreshNotifications();
    void SetButtonsSelected();

    std::vector<Ref<MissionInfoUI>> missionInfos;
    Ref<ButtonWithFeedbacks> singleplayerButton, onlineButton;
    std::vector<Ref<ButtonWithFeedbacks>> periodButtons; // daily, weekly, monthly
    Ref<NotificationIconUI> singlePlayerNotification, onlinePlayerNotification;
    std::vector<Ref<NotificationIconUI>> periodNotifications;
    std::shared_ptr<Sprite> singleModeTabsSprite, onlineModeTabsSprite;
    Ref<MissionRewardUI> missionsRewardsUI;

    MissionMode currentMode = MissionMode::SINGLEPLAYER;
    MissionPeriodicalType currentPeriod = MissionPeriodicalType::DAILY;
    // The set on screen, kept so that its OnNewMissionsInit can be unhooked when another is
    // chosen; null if the service has none.
    std::shared_ptr<MissionAllData> missionAllData;
    const std::vector<NotificationType> notificationTypes{NotificationType::DAILY_MISSION};
};

const RegisterComponent<DailyMissionsUIController> registration("DailyMissionsUIController");

// A set that doesn't exist yet counts as having no news.
bool HasNews(MissionMode mode, MissionPeriodicalType period)
{
    const auto set = Service<IMissionsService>().GetMissionAllData(mode, period);
    return set && set->HasNotification();
}

} // namespace

void DailyMissionsUIController::Describe(Fields& f)
{
    ServiceScreen::Describe(f);
    f("missionInfos", missionInfos)("singleplayerButton", singleplayerButton)("onlineButton", onlineButton);
    f("periodButtons", periodButtons)("singlePlayerNotification", singlePlayerNotification);
    f("onlinePlayerNotification", onlinePlayerNotification)("periodNotifications", periodNotifications);
    f("singleModeTabsSprite", singleModeTabsSprite)("onlineModeTabsSprite", onlineModeTabsSprite);
    f("missionsRewardsUI", missionsRewardsUI);
    f.Check(periodButtons.size() == std::size(Periods) && periodNotifications.size() == std::size(Periods),
            "periodButtons", "one for the day, the week and the month, as periodNotifications");
}

void DailyMissionsUIController::OnStart()
{
    ServiceScreen::OnStart();
    // The lambda reads currentPeriod at the tap, so a change of mode keeps the period: from online
    // weekly to campaign weekly.
    singleplayerButton->AddListenerBeforeFeedbacks(
        this, [this] { Show(MissionMode::SINGLEPLAYER, currentPeriod); });
    onlineButton->AddListenerBeforeFeedbacks(this, [this] { Show(MissionMode::ONLINE, currentPeriod); });
    // Here period is captured by value, as each button needs its own, while currentMode is read at
    // the tap.
    for (const MissionPeriodicalType period : Periods)
        periodButtons[static_cast<size_t>(period)]->AddListenerBeforeFeedbacks(
            this, [this, period] { Show(currentMode, period); });
}

void DailyMissionsUIController::OnDestroyed()
{
    if (auto* notifications = ServiceProvider::FindService<INotificationService>())
        notifications->UnregisterHandler(*this);
}

void DailyMissionsUIController::BeforeFeedbacks(bool isIn)
{
    auto& notifications = Service<INotificationService>();
    if (!isIn) {
        if (missionAllData)
            missionAllData->OnNewMissionsInit.RemoveAllOf(this);
        return notifications.UnregisterHandler(*this);
    }
    notifications.RegisterHandler(*this);
    // Each opening starts at the campaign's daily set, whatever was shown last.
    Show(MissionMode::SINGLEPLAYER, MissionPeriodicalType::DAILY);
}

void DailyMissionsUIController::Show(MissionMode mode, MissionPeriodicalType period)
{
    currentMode = mode;
    currentPeriod = period;
    // The period tabs serve both modes, so their sprites follow the mode; each button must have an
    // Image to find.
    for (const auto& button : periodButtons)
        button->Find<Image>()->SetSprite(mode == MissionMode::ONLINE ? onlineModeTabsSprite
                                                                     : singleModeTabsSprite);
    Refresh();
}

void DailyMissionsUIController::Refresh()
{
    // Unhook from the old set before the pointer is replaced; otherwise its renewal would still
    // redraw the screen. This also keeps a single subscription when the same set comes back.
    if (missionAllData)
        missionAllData->OnNewMissionsInit.RemoveAllOf(this);
    missionAllData = Service<IMissionsService>().GetMissionAllData(currentMode, currentPeriod);
    SetButtonsSelected();
    missionsRewardsUI->Object().SetActive(missionAllData != nullptr);
    for (size_t i = 0; i < missionInfos.size(); ++i) {
        // With 3 missions and 5 cards, cards 0 to 2 are set up and 3 and 4 are switched off;
        // missions beyond the last card aren't shown.
        const bool isUsed = missionAllData && i < missionAllData->CurrentMissions().size();
        missionInfos[i]->Activate(isUsed);
        if (isUsed)
            missionInfos[i]->Setup(missionAllData->CurrentMissions()[i]);
    }
    // MissionRewardUI::Init dereferences the set, so it can't be called without one; the dots are
    // still brought up to date.
    if (!missionAllData)
        return RefreshNotifications(); // the game's clock isn't set yet
    missionsRewardsUI->Init(missionAllData);
    // Showing a set counts as seeing its news, so this is consumed before the dots are worked out
    // below.
    if (missionAllData->HasNotification())
        missionAllData->ConsumeNotification();
    missionAllData->OnNewMissionsInit.Add(this, &DailyMissionsUIController::Refresh);
    RefreshNotifications();
}

void DailyMissionsUIController::RefreshNotifications()
{
    // A mode's dot covers all three periods, the period dots only the current mode: with news just
    // in the weekly online set, the campaign view lights the online dot and no period dot.
    const auto hasAny = [](MissionMode mode) {
        return std::any_of(std::begin(Periods), std::end(Periods),
                           [mode](MissionPeriodicalType period) { return HasNews(mode, period); });
    };
    for (const MissionPeriodicalType period : Periods)
        periodNotifications[static_cast<size_t>(period)]->Enable(HasNews(currentMode, period));
    singlePlayerNotification->Enable(hasAny(MissionMode::SINGLEPLAYER));
    onlinePlayerNotification->Enable(hasAny(MissionMode::ONLINE));
}

void DailyMissionsUIController::SetButtonsSelected()
{
    // Uses the available state as the selected look, so each tab button needs an
    // AvailabilityManager.
    const auto mark = [](ButtonWithFeedbacks& tab, bool isSelected) {
        tab.Find<AvailabilityManager>()->SetAvailable(isSelected);
    };
    mark(*singleplayerButton, currentMode == MissionMode::SINGLEPLAYER);
    mark(*onlineButton, currentMode == MissionMode::ONLINE);
    for (const MissionPeriodicalType period : Periods)
        mark(*periodButtons[static_cast<size_t>(period)], period == currentPeriod);
}

} // namespace Tovak
