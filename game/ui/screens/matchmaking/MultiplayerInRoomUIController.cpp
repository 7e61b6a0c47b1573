#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/log/Log.h"
#include "engine/scene/WhileAlive.h"
#include "engine/ui/Label.h"
#include "game/core/ServiceProvider.h"
#include "game/core/time/ITimerService.h"
#include "game/multiplayer/rules/GameModeConfig.h"
#include "game/multiplayer/search/IRankService.h"
#include "game/multiplayer/search/RankData.h"
#include "game/multiplayer/session/Constants.h"
#include "game/multiplayer/session/MultiplayerManager.h"
#include "game/multiplayer/session/NetworkSession.h"
#include "game/online/account/IAuthService.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/framework/navigator/UIScreenController.h"
#include "game/ui/framework/popups/IConfirmUIPanelService.h"
#include "game/ui/screens/matchmaking/IMultiplayerInRoomUIService.h"
#include "game/ui/screens/matchmaking/MultiplayerUserInfoUI.h"

#include <cmath>

using namespace Engine;

namespace Tovak {

namespace {

// Shows the players of a match while it gathers, and counts down to its loading.
class MultiplayerInRoomUIController : public UIScreenController, public IMultiplayerInRoomUIService
{
public:
    void Describe(Fields& fields) override;
    void BeforeFeedbacks(bool isIn) override;
    void OnTransitionFinished(bool isIn) override;

    IUIScreenController& GetController() override { return *this; }
    void Setup(std::function<void()> onCloseButton) override;

private:
    void Arrive();
    void Leave();
    void AddOwnCard();
    void AddCard(const PlayerInfo& player);
    void OnSessionSpawned(NetworkSession& session);
    void OnSessionFull();
    void OnPlayerCountUpdated(uint8_t count, PlayerRef player, bool isNew);
    void OnTimerServiceSpawned(ITimerService& timers);
    void OnCountdown(float remaining);

    std::shared_ptr<Template> playerInfoUIPrefab;
    Ref<SceneObject> playerInfosParentLeft, playerInfosParentRight, playerInfosParentSingle, versus;
    Ref<Label> labelText, countDownText, playersText;
    LocalizedText startingInLocalizedString, waitingForPlayersLocalizedString, playersLocalizedString;
    LocalizedText exitMPWarningLocalizedString, quitLocalizedString, cancelLocalizedString;
    Ref<ButtonWithFeedbacks> closeButton;

    std::shared_ptr<GameModeConfig> gameModeConfig;
    bool isTeamGame = false;
    int timerInt = -1; // the seconds shown
    uint8_t currentPlayerTeam = 0;
};

const RegisterComponent<MultiplayerInRoomUIController> registration("MultiplayerInRoomUIController");

MultiplayerManager& Match()
{
    return *MultiplayerManager::Instance();
}

void MultiplayerInRoomUIController::Describe(Fields& f)
{
    UIScreenController::Describe(f);
    f("playerInfoUIPrefab", playerInfoUIPrefab)("playerInfosParentLeft", playerInfosParentLeft);
    f("playerInfosParentRight", playerInfosParentRight)("playerInfosParentSingle", playerInfosParentSingle);
    f("versus", versus)("labelText", labelText)("countDownText", countDownText)("playersText", playersText);
    f("startingInLocalizedString", startingInLocalizedString);
    f("waitingForPlayersLocalizedString", waitingForPlayersLocalizedString);
    f("playersLocalizedString", playersLocalizedString);
    f("exitMPWarningLocalizedString", exitMPWarningLocalizedString);
    f("quitLocalizedString", quitLocalizedString)("cancelLocalizedString", cancelLocalizedString);
    f("closeButton", closeButton);
}

void MultiplayerInRoomUIController::Setup(std::function<void()> onCloseButton)
{
    closeButton->ClearAllListeners();
    const auto ask = [this, onCloseButton = std::move(onCloseButton)] {
        Service<IConfirmUIPanelService>().Init(onCloseButton, {}, exitMPWarningLocalizedString,
                                               quitLocalizedString, cancelLocalizedString);
    };
    closeButton->AddListenerBeforeFeedbacks(this, ask);
}

void MultiplayerInRoomUIController::BeforeFeedbacks(bool isIn)
{
    if (isIn)
        Arrive();
    else
        Leave();
}

void MultiplayerInRoomUIController::Arrive()
{
    timerInt = -1;
    currentPlayerTeam = 0;
    gameModeConfig = Match().CurrentGameModeConfig;
    isTeamGame = gameModeConfig->TeamsCount > 1;
    versus->SetActive(isTeamGame);
    labelText->SetText(gameModeConfig->GetLocalizedName());
    countDownText->SetText(waitingForPlayersLocalizedString);
    playersText->SetText("");
    AddOwnCard();

    if (NetworkSession* session = Match().Session())
        OnSessionSpawned(*session);
    else
        Match().OnNetworkSessionSpawned.Add(this, &MultiplayerInRoomUIController::OnSessionSpawned);

    if (Match().CurrentNetworkTimerService())
        OnTimerServiceSpawned(Service<ITimerService>());
    else
        Match().OnNetworkTimerServiceSpawned.Add(this, &MultiplayerInRoomUIController::OnTimerServiceSpawned);
}

void MultiplayerInRoomUIController::Leave()
{
    Service<IConfirmUIPanelService>().Disable();
    Match().OnNetworkSessionSpawned.RemoveAllOf(this);
    Match().OnNetworkTimerServiceSpawned.RemoveAllOf(this);
    if (NetworkSession* session = Match().Session()) {
        session->OnSessionIsFull.RemoveAllOf(this);
        session->OnPlayerCountUpdated.RemoveAllOf(this);
    }
}

void MultiplayerInRoomUIController::OnTransitionFinished(bool isIn)
{
    if (isIn)
        return;
    for (const auto& cards : {playerInfosParentLeft, playerInfosParentRight, playerInfosParentSingle})
        for (auto* card : cards->FindAllInChildren<MultiplayerUserInfoUI>())
            card->Dispose();
}

// The players

void MultiplayerInRoomUIController::AddOwnCard()
{
    PlayerInfo self;
    self.DisaplayName = Service<IAuthService>().GetUserName();
    self.IsSelf = true;
    if (const RankData* rank = Service<IRankService>().GetRankData(gameModeConfig->RankName))
        self.Rank = rank->CurrentPlayerEntry().Value;
    AddCard(self);
}

void MultiplayerInRoomUIController::AddCard(const PlayerInfo& player)
{
    const bool isAlly = isTeamGame && player.Team == currentPlayerTeam;
    const auto& cards = !isTeamGame ? playerInfosParentSingle
                        : isAlly    ? playerInfosParentLeft
                                    : playerInfosParentRight;
    playerInfoUIPrefab->Instantiate(cards.Get())
        .Find<MultiplayerUserInfoUI>()
        ->Init(player.DisaplayName, player.Rank, player.IsSelf, isAlly);
}

void MultiplayerInRoomUIController::OnSessionSpawned(NetworkSession& session)
{
    Match().OnNetworkSessionSpawned.RemoveAllOf(this);
    if (session.IsFull)
        return OnSessionFull();
    session.OnSessionIsFull.Add(this, &MultiplayerInRoomUIController::OnSessionFull);
    session.OnPlayerCountUpdated.Add(this, &MultiplayerInRoomUIController::OnPlayerCountUpdated);
    OnPlayerCountUpdated(session.PlayerCount, {}, false);
}

void MultiplayerInRoomUIController::OnPlayerCountUpdated(uint8_t count, PlayerRef, bool)
{
    if (count > 0)
        playersText->SetText(playersLocalizedString, {static_cast<int>(count), gameModeConfig->MaxPlayers});
}

void MultiplayerInRoomUIController::OnSessionFull()
{
    NetworkSession& session = *Match().Session();
    session.OnSessionIsFull.RemoveAllOf(this);
    session.OnPlayerCountUpdated.RemoveAllOf(this);
    playersText->SetText("");
    const std::vector<PlayerInfo> players = session.GetPlayerInfos();
    currentPlayerTeam = 255;
    const auto self = std::ranges::find_if(players, &PlayerInfo::IsSelf);
    if (isTeamGame && self != players.end())
        currentPlayerTeam = self->Team;
    for (const PlayerInfo& player : players)
        if (!player.IsSelf)
            AddCard(player);
}

// The countdown

void MultiplayerInRoomUIController::OnTimerServiceSpawned(ITimerService& timers)
{
    Match().OnNetworkTimerServiceSpawned.RemoveAllOf(this);
    timers.UpdateTimerCallbacks(Constants::StartGameRoomCountdownTimerHandle, {},
                                WhileAlive(*this, &MultiplayerInRoomUIController::OnCountdown));
}

void MultiplayerInRoomUIController::OnCountdown(float remaining)
{
    countDownText->Object().SetActive(true);
    const int seconds = static_cast<int>(std::nearbyint(remaining)); // halves to the even one
    if (std::exchange(timerInt, seconds) != seconds)
        countDownText->SetText(startingInLocalizedString.Get() + " " + std::to_string(seconds) + "s");
}

} // namespace

} // namespace Tovak
