#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rect.h"
#include "engine/ui/ScrollView.h"
#include "engine/visual/Material.h"
#include "game/core/ServiceProvider.h"
#include "game/core/badges/INotificationHandler.h"
#include "game/core/badges/INotificationService.h"
#include "game/multiplayer/search/IRankService.h"
#include "game/multiplayer/search/RankData.h"
#include "game/multiplayer/search/RankTierRewards.h"
#include "game/online/account/IAuthService.h"
#include "game/ui/framework/Show.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/framework/formatting/TimeParts.h"
#include "game/ui/framework/navigator/ScreensActivityTracker.h"
#include "game/ui/framework/navigator/UIScreenController.h"
#include "game/ui/screens/hub/IHubUIService.h"
#include "game/ui/screens/ranking/IRankRewardsUIService.h"
#include "game/ui/screens/ranking/IRankUIService.h"
#include "game/ui/screens/ranking/RankRewardsPreviewPanel.h"
#include "game/ui/screens/ranking/RankingItemUI.h"

namespace Tovak {

namespace {

using namespace Engine;

IRankService& Ranks()
{
    return Service<IRankService>();
}

// Shows one ladder at a time, with the player's own place on it.
class RankingUIController : public UIScreenController, public IRankUIService, public INotificationHandler
{
public:
    void Describe(Fields& fields) override;
    void OnStart() override;
    void OnDestroyed() override;
    void BeforeFeedbacks(bool isIn) override;
    IUIScreenController& GetController() override { return *this; }

    const std::vector<NotificationType>& NotificationTypes() const override { return notificationTypes; }
    void OnNewNotification(INotifier& notifier) override { ShowBadge(notifier, true); }
    void OnNotificationRemoved(INotifier& notifier) override { ShowBadge(notifier, false); }

private:
    struct Tab
    {
        RankName rankName = {};
        Ref<ButtonWithFeedbacks> button;
        Ref<SceneObject> notification; // none: its rewards are offered without
        void Describe(Fields& f);
    };

    Routine MakeRows();
    void MakeRow();
    void Prepare();
    void BindButtons();
    void Select(RankName rankName);
    void Fill(const std::optional<RankInfo>& info);
    void ShowOwnEntry(RankEntryData entry);
    void ShowTime(TimeSpan remaining);
    void UpdateBottomRow();
    void OfferReward();
    void ShowBadge(INotifier& notifier, bool shown);
    void CloseTillHub();

    void OnRankInfoUpdated(RankName rankName, const RankInfo& info);
    void OnRankTimerUpdated(RankName rankName, TimeSpan remaining);
    void OnPlayerEntryUpdated(RankName rankName, const RankEntryData& entry);
    void OnRankRewardsUpdated(RankName rankName, const std::optional<RankReward>& reward);

    Ref<ScrollView> scrollRect;
    Ref<Rect> viewportRectTransform;
    Ref<SceneObject> rankItemsParent;
    std::shared_ptr<Template> rankItemPrefab;
    int rankItemsCount = 100;
    std::vector<Ref<RankingItemUI>> rankItems;
    Ref<RankingItemUI> currentPlayerRankItem;
    std::shared_ptr<Material> disabledMaterial;
    std::vector<Tab> tabs;
    Ref<ButtonWithFeedbacks> rewardsPreviewButton, closeButton;
    Ref<RankRewardsPreviewPanel> rewardsPreviewPanel;
    Ref<SceneObject> emptyText;
    Ref<Label> timerText;
    LocalizedText timerLocalizedString; // days and hours
    std::vector<NotificationType> notificationTypes;

    RankName currentRank = {};
    bool isInited = false;
    Ref<RankingItemUI> playerListEntry; // the row that holds the player
    std::string currentPlayerDisplayName;
};

const RegisterComponent<RankingUIController> registration("RankingUIController");

void RankingUIController::Tab::Describe(Fields& f)
{
    f("rankName", rankName)("button", button)("notification", notification);
}

void RankingUIController::Describe(Fields& f)
{
    UIScreenController::Describe(f);
    f("scrollRect", scrollRect)("viewportRectTransform", viewportRectTransform);
    f("rankItemsParent", rankItemsParent)("rankItemPrefab", rankItemPrefab)("rankItemsCount", rankItemsCount);
    f("currentPlayerRankItem", currentPlayerRankItem)("disabledMaterial", disabledMaterial)("tabs", tabs);
    f("rewardsPreviewButton", rewardsPreviewButton)("rewardsPreviewPanel", rewardsPreviewPanel);
    f("closeButton", closeButton)("emptyText", emptyText)("timerText", timerText)("timerLocalizedString",
                                                                                  timerLocalizedString);
}

void RankingUIController::OnStart()
{
    StartRoutine(MakeRows());
}

void RankingUIController::OnDestroyed()
{
    if (auto* notifications = ServiceProvider::FindService<INotificationService>())
        notifications->UnregisterHandler(*this);
}

// A few in each frame, long before they are needed.
Routine RankingUIController::MakeRows()
{
    constexpr int EachFrame = 4;
    while (static_cast<int>(rankItems.size()) < rankItemsCount) {
        for (int i = 0; i < EachFrame; ++i)
            MakeRow();
        co_await NextFrame();
    }
}

void RankingUIController::MakeRow()
{
    if (static_cast<int>(rankItems.size()) == rankItemsCount)
        return;
    auto* row = rankItemPrefab->Instantiate(rankItemsParent.Get()).Find<RankingItemUI>();
    row->Enable(false);
    rankItems.push_back(row);
}

// Coming and going

void RankingUIController::BeforeFeedbacks(bool isIn)
{
    auto& ranks = Ranks();
    auto& notifications = Service<INotificationService>();
    if (!isIn) {
        ranks.OnRankRewardsUpdated().RemoveAllOf(this);
        ranks.OnRankInfoUpdated().RemoveAllOf(this);
        ranks.OnRankTimerUpdated().RemoveAllOf(this);
        ranks.OnCurrentPlayerRankEntryUpdated().RemoveAllOf(this);
        return notifications.UnregisterHandler(*this);
    }
    if (!std::exchange(isInited, true))
        Prepare();
    currentPlayerDisplayName = Service<IAuthService>().GetUserName(); // may have been late, or changed
    notifications.RegisterHandler(*this);
    for (const Tab& tab : tabs)
        Show(tab.notification, false); // what was claimed meanwhile
    for (INotifier* notifier : notifications.GetAllNotifications(notificationTypes))
        OnNewNotification(*notifier);
    Select(RankName::MP_RANK_1V1);
    ranks.OnRankRewardsUpdated().Add(this, &RankingUIController::OnRankRewardsUpdated);
    ranks.OnRankInfoUpdated().Add(this, &RankingUIController::OnRankInfoUpdated);
    ranks.OnRankTimerUpdated().Add(this, &RankingUIController::OnRankTimerUpdated);
    ranks.OnCurrentPlayerRankEntryUpdated().Add(this, &RankingUIController::OnPlayerEntryUpdated);
}

void RankingUIController::Prepare()
{
    notificationTypes = {NotificationType::RANK};
    while (static_cast<int>(rankItems.size()) < rankItemsCount)
        MakeRow();
    BindButtons();
    scrollRect->Scrolled.Add(this, [this](Vec2) { UpdateBottomRow(); });
}

void RankingUIController::BindButtons()
{
    rewardsPreviewPanel->Init(Ranks().GetTierRewards().get());
    rewardsPreviewButton->AddListenerBeforeFeedbacks(this, [this] { rewardsPreviewPanel->Enable(true); });
    closeButton->AddListenerBeforeFeedbacks(this, &RankingUIController::CloseTillHub);
    for (const Tab& tab : tabs)
        tab.button->AddListenerBeforeFeedbacks(this, [this, rank = tab.rankName] { Select(rank); });
}

void RankingUIController::CloseTillHub()
{
    ScreensActivityTracker::Instance()->MoveBackTillScreen(
        {.transitionType = TransitionType::MOVE_BACKWARD_TILL_LATEST,
         .targetScreen = Service<IHubUIService>().GetController()});
}

// The ladder

void RankingUIController::Select(RankName rankName)
{
    currentRank = rankName;
    for (const Tab& tab : tabs) {
        const bool isSelected = tab.rankName == rankName;
        tab.button->TargetGraphic()->SetMaterial(isSelected ? nullptr : disabledMaterial);
        if (isSelected)
            tab.button->Object().SetLocalScale(Vec3(1));
    }
    scrollRect->JumpToTop();
    const RankData* data = Ranks().GetRankData(rankName);
    Fill(data ? data->Info() : std::nullopt);
    ShowOwnEntry(data ? data->CurrentPlayerEntry() : RankEntryData());
    ShowTime(data ? data->GetRemainingTimeSpan() : TimeSpan::zero());
    OfferReward();
}

void RankingUIController::Fill(const std::optional<RankInfo>& info)
{
    playerListEntry = nullptr;
    Tovak::Show(emptyText, info && info->RankEntries.empty());
    for (size_t i = 0; info && i < rankItems.size(); ++i) {
        const bool isUsed = i < info->RankEntries.size();
        rankItems[i]->Enable(isUsed);
        if (!isUsed)
            continue;
        const RankEntryData& entry = info->RankEntries[i];
        rankItems[i]->Init(entry);
        if (!playerListEntry && entry.DisplayName == currentPlayerDisplayName)
            playerListEntry = rankItems[i];
    }
    scrollRect->JumpToTop();
    UpdateBottomRow();
}

void RankingUIController::ShowOwnEntry(RankEntryData entry)
{
    if (entry.DisplayName.empty()) // not read yet
        entry = {currentPlayerDisplayName, currentRank, 0, 0, true};
    currentPlayerRankItem->Init(entry);
}

// The player always sees his own place: below the list, while it is out of sight there.
void RankingUIController::UpdateBottomRow()
{
    bool isSeen = false;
    if (playerListEntry) {
        const Area row = playerListEntry->Find<Rect>()->ScreenArea();
        Area view = viewportRectTransform->ScreenArea();
        const float margin = (row.max.y - row.min.y) / 4;
        view.min.y -= margin;
        view.max.y += margin;
        const float middle = (row.min.y + row.max.y) / 2;
        isSeen = middle >= view.min.y && middle <= view.max.y;
    }
    currentPlayerRankItem->Enable(!isSeen);
}

void RankingUIController::ShowTime(TimeSpan remaining)
{
    const TimeParts time(std::max(remaining, TimeSpan::zero()));
    timerText->SetText(timerLocalizedString, {time.days, time.hours});
}

void RankingUIController::OnRankInfoUpdated(RankName rankName, const RankInfo& info)
{
    if (rankName == currentRank)
        Fill(info);
}

void RankingUIController::OnRankTimerUpdated(RankName rankName, TimeSpan remaining)
{
    if (rankName == currentRank)
        ShowTime(remaining);
}

void RankingUIController::OnPlayerEntryUpdated(RankName rankName, const RankEntryData& entry)
{
    if (rankName == currentRank)
        ShowOwnEntry(entry);
}

// Rewards

void RankingUIController::OnRankRewardsUpdated(RankName rankName, const std::optional<RankReward>& reward)
{
    if (rankName == currentRank && reward)
        OfferReward();
}

void RankingUIController::OfferReward()
{
    const auto tier = Ranks().GetPeddingRewardsData(currentRank);
    if (!tier)
        return;
    auto& rewards = Service<IRankRewardsUIService>();
    if (ScreensActivityTracker::Instance()->Contains(rewards.GetController()))
        return; // it is being offered
    rewards.Init(currentRank, tier);
    ScreensActivityTracker::Instance()->MoveForward(
        {.targetScreen = rewards.GetController(), .playNewFeedbacksIn = true});
}

void RankingUIController::ShowBadge(INotifier& notifier, bool shown)
{
    const auto* data = dynamic_cast<const RankData*>(&notifier);
    for (const Tab& tab : tabs)
        if (data && tab.rankName == data->RankName)
            Show(tab.notification, shown);
}

} // namespace

} // namespace Tovak
