#pragma once

#include "engine/scene/Ref.h"
#include "game/core/IService.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace Tovak {

class IUIScreenController;
class MapInfo;
class Reward;
struct BanData;

// What a match asks of screen, camera and loudspeaker, so that the same flow runs in a player's game, which
// has them (MatchScreens), and on a match server, which has not (NoScreens). `Done` is called when the screen
// is there; on a server at once.
class IMatchScreens : public IService
{
public:
    using Done = std::function<void()>;
    using Rewards = std::vector<std::shared_ptr<Reward>>;
    enum class Failure
    {
        SEARCHING, // no match may be looked for now, or none was found
        JOINING,   // the match can't be entered
        TOO_FEW,   // others didn't come
        IN_ROOM    // the match broke off before it began
    };

    // The search and the room
    virtual Engine::Ref<IUIScreenController> Current() const = 0; // on top; none on a server
    virtual void ReturnTo(IUIScreenController& screen) = 0;
    virtual void ShowSearching() = 0;
    virtual void ShowRoom() = 0;
    virtual void TellFailure(Failure failure) = 0;
    // Where he came from `before` the search; the menu of modes shows a ban itself.
    virtual void TellBan(const BanData& ban, const Engine::Ref<IUIScreenController>& before) = 0;
    virtual void OnCancel(std::function<void()> cancel) = 0; // the player's own way out of both

    // On the way into the arena
    virtual void CoverThen(Done covered) = 0; // with the loading screen
    virtual void SwitchToMainCamera() = 0;
    virtual void HideHub() = 0; // its hero and his dog, who would stand in the arena
    virtual void PlayMusic(MapInfo& map) = 0;

    // The fight. Whatever has no place in the current mode is left out by the screen itself.
    virtual void ShowFight(Done started) = 0;
    virtual bool IsFightShown() const = 0;
    virtual void HideFight() = 0;
    virtual void EnableCountdown(bool show) = 0; // emptied, both ways
    virtual void UpdateCountdown(int seconds) = 0;
    virtual void EnableTimer(bool show) = 0; // the match's clock
    virtual void UpdateTimer(float seconds, bool playFeedbacks) = 0;
    virtual void ShowPoints(bool show) = 0;
    virtual void UpdatePoints(uint16_t points, bool isOurTeam) = 0;
    virtual void ShowMessage(const std::string& message) = 0;

    // The end
    virtual void UncoverAtOnce() = 0; // the circle of a respawn may still be closed
    virtual void ShowResult(int place, int rankBonus, const Rewards& rewards) = 0; // 1 is the winner
};

} // namespace Tovak
