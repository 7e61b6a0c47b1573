#include "engine/content/Fields.h"
#include "engine/ui/Label.h"
#include "game/core/IEventAggregator.h"
#include "game/core/ISubscriber.h"
#include "game/core/ServiceProvider.h"
#include "game/core/events/MultiplayerEvents.h"
#include "game/multiplayer/search/BackendMatchmakingProvider.h"
#include "game/online/BackendConnection.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/framework/navigator/UIScreenController.h"
#include "game/ui/screens/matchmaking/IMultiplayerSearchingUIService.h"

using namespace Engine;

namespace Tovak {

namespace {

// Says how long opponents have been searched for, and who is there.
class MultiplayerSearchingUIController : public UIScreenController,
                                         public IMultiplayerSearchingUIService,
                                         public ISubscriber<OnMatchMakingSearchingStartedEventArgs>
{
public:
    void Describe(Fields& fields) override;
    void OnStart() override { ServiceProvider::AddOrReplaceService<IMultiplayerSearchingUIService>(this); }
    void BeforeFeedbacks(bool isIn) override;
    void OnTransitionFinished(bool isIn) override;

    IUIScreenController& GetController() override { return *this; }
    void Setup(std::function<void()> OnCancel) override;
    void Handler(const void*, const OnMatchMakingSearchingStartedEventArgs&) override {}

private:
    Routine CountSeconds();
    void UpdateTimerText();
    void OnTicketStatus(BackendTicketStatus status);

    Ref<Label> labelText, timerText, othersText;
    LocalizedText preparingLocalizedString, findingBattleLocalizedString, timerSecondsLocalizedString,
        timerMinutesLocalizedString;
    LocalizedText nobodyText, offlineText, tooFewText, othersWaitText, serverText; // on who is there
    Ref<ButtonWithFeedbacks> cancelButton;
    int timer = 0; // seconds
    RoutineHandle timerRoutine;
};

const RegisterComponent<MultiplayerSearchingUIController> registration("MultiplayerSearchingUIController");

void MultiplayerSearchingUIController::Describe(Fields& f)
{
    UIScreenController::Describe(f);
    f("labelText", labelText)("timerText", timerText)("othersText", othersText);
    f("preparingLocalizedString", preparingLocalizedString);
    f("findingBattleLocalizedString", findingBattleLocalizedString);
    f("timerSecondsLocalizedString", timerSecondsLocalizedString);
    f("timerMinutesLocalizedString", timerMinutesLocalizedString);
    f("nobodyText", nobodyText)("offlineText", offlineText)("tooFewText", tooFewText);
    f("othersWaitText", othersWaitText)("serverText", serverText);
    f("cancelButton", cancelButton);
}

void MultiplayerSearchingUIController::Setup(std::function<void()> OnCancel)
{
    const auto cancel = [this, OnCancel = std::move(OnCancel)] {
        OnCancel();
        cancelButton->SetButtonInteractable(false);
    };
    cancelButton->AddListenerBeforeFeedbacks(this, cancel);
}

void MultiplayerSearchingUIController::BeforeFeedbacks(bool isIn)
{
    auto& events = Service<IEventAggregator>();
    timerRoutine.Stop();
    auto* provider = BackendMatchmakingProvider::Instance();
    if (provider)
        provider->OnPollingTicketStatus.RemoveAllOf(this);
    if (!isIn)
        return events.Unsubscribe<OnMatchMakingSearchingStartedEventArgs>(this);

    labelText->SetText(preparingLocalizedString);
    timerText->Object().SetActive(false);
    othersText->SetText("");
    cancelButton->SetButtonInteractable(true);
    events.Subscribe<OnMatchMakingSearchingStartedEventArgs>(this);
    if (provider)
        provider->OnPollingTicketStatus.Add(this, &MultiplayerSearchingUIController::OnTicketStatus);
}

void MultiplayerSearchingUIController::OnTransitionFinished(bool isIn)
{
    if (!isIn)
        return;
    labelText->SetText(findingBattleLocalizedString);
    timerText->Object().SetActive(true);
    timer = 0;
    UpdateTimerText();
    timerRoutine = StartRoutine(CountSeconds());
}

Routine MultiplayerSearchingUIController::CountSeconds()
{
    for (;;) {
        co_await Seconds(1);
        ++timer;
        UpdateTimerText();
    }
}

void MultiplayerSearchingUIController::UpdateTimerText()
{
    if (timer < 60)
        timerText->SetText(timerSecondsLocalizedString, {timer});
    else
        timerText->SetText(timerMinutesLocalizedString,
                           {std::to_string(timer / 60), std::to_string(timer % 60)});
}

void MultiplayerSearchingUIController::OnTicketStatus(BackendTicketStatus status)
{
    const auto& search = *BackendMatchmakingProvider::Instance();
    if (status == BackendTicketStatus::WAITING_FOR_PLAYERS && search.PlayersSearching > 1)
        othersText->SetText(tooFewText, {search.PlayersSearching, search.PlayersNeeded});
    else if (status == BackendTicketStatus::WAITING_FOR_PLAYERS)
        othersText->SetText(BackendConnection::ServerAddress().empty() ? offlineText : nobodyText);
    else if (status == BackendTicketStatus::WAITING_FOR_MATCH)
        othersText->SetText(othersWaitText);
    else
        othersText->SetText(serverText);
}

} // namespace

} // namespace Tovak
