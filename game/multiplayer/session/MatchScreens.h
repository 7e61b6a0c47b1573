/*
 * Shows a match on the player's own device by answering IMatchScreens with the game's screens,
 * camera and music. It keeps no data of its own. HideHub puts away the hub's two figures, and the
 * constructor's subscription brings them back through Handler when something is loaded.
 */
#pragma once

#include "game/core/ISubscriber.h"
#include "game/core/events/ApplicationEvents.h"
#include "game/multiplayer/session/IMatchScreens.h"

namespace Tovak {

// The match on a player's own screen.
class MatchScreens : public IMatchScreens, public ISubscriber<OnStartLoadSequenceEventArgs>
{
public:
    // Subscribes to the load sequences, so the event aggregator has to be a service before this is
    // made.
    MatchScreens();

    Engine::Ref<IUIScreenController> Current() const override;
    void ReturnTo(IUIScreenController& screen) override;
    void ShowSearching() override;
    void ShowRoom() override;
    void TellFailure(Failure failure) override;
    void TellBan(const BanData& ban, const Engine::Ref<IUIScreenController>& before) override;
    void OnCancel(std::function<void()> cancel) override;

    void CoverThen(Done covered) override;
    void SwitchToMainCamera() override;
    void HideHub() override { ShowHub(false); }
    void PlayMusic(MapInfo& map) override;

    void ShowFight(Done started) override;
    bool IsFightShown() const override;
    void HideFight() override;
    void EnableCountdown(bool show) override;
    void UpdateCountdown(int seconds) override;
    void EnableTimer(bool show) override;
    void UpdateTimer(float seconds, bool playFeedbacks) override;
    void ShowPoints(bool show) override;
    void UpdatePoints(uint16_t points, bool isOurTeam) override;
    void ShowMessage(const std::string& message) override;

    void UncoverAtOnce() override;
    void ShowResult(int place, int rankBonus, const Rewards& rewards) override;

    // Whatever is loaded after a match needs the hero and his dog again.
    void Handler(const void* sender, const OnStartLoadSequenceEventArgs& e) override;

private:
    // Shared by HideHub and the step queued in Handler; static, so that step needs no object to
    // run on.
    static void ShowHub(bool show);
};

} // namespace Tovak
