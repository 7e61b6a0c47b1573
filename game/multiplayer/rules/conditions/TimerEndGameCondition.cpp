/*
 * Ends the match when its time runs out. Init registers a timer under the shared game handle; its
 * updates refresh the clock on screen, and its end reports everybody still in the session. Results
 * pass through unchanged, since time alone names no winner.
 */
#include "game/multiplayer/rules/conditions/TimerEndGameCondition.h"

#include "engine/content/Fields.h"
#include "engine/scene/WhileAlive.h"
#include "game/core/ServiceProvider.h"
#include "game/core/time/ITimerService.h"
#include "game/multiplayer/rules/MatchResult.h"
#include "game/multiplayer/session/Constants.h"
#include "game/multiplayer/session/IMatchScreens.h"

#include <cmath>

namespace Tovak {

namespace {
const Engine::RegisterAsset<TimerEndGameCondition> registration("TimerEndGameCondition");
}

void TimerEndGameCondition::Init(const Engine::Trackable* owner, PlayerHandler OnHasBeenReached)
{
    // No rounded remaining time is -1, so the first update after Init gets through.
    lastTime = -1;
    EndGameCondition::Init(owner, std::move(OnHasBeenReached));
    Service<ITimerService>().RegisterTimer(Constants::GameTimerHandle, Duration,
                                           WhileAlive(*this, &TimerEndGameCondition::OnTimerFinished),
                                           WhileAlive(*this, &TimerEndGameCondition::OnTimerUpdated));
    // Looked up directly, because Screens() depends on showUI, while the clock has its own switch.
    if (auto* screens = ServiceProvider::FindService<IMatchScreens>(); screens && ShowTimer)
        screens->EnableTimer(true);
    // Shows the full time at once, without waiting for the timer's first update.
    OnTimerUpdated(Duration);
}

void TimerEndGameCondition::OnTimerUpdated(float remaining)
{
    const int seconds = static_cast<int>(std::nearbyint(remaining));
    // Stores the new second and compares the old one. 59.8 after 60.2 rounds to 60 again and stops
    // here; 59.4 gives 59 and goes on to the screen.
    if (std::exchange(lastTime, seconds) == seconds)
        return;
    if (auto* screens = ServiceProvider::FindService<IMatchScreens>(); screens && ShowTimer)
        screens->UpdateTimer(static_cast<float>(seconds), true);
}

bool TimerEndGameCondition::IsReached() const
{
    const auto& timers = Service<ITimerService>();
    return timers.GetTimerRemainingTime(Constants::GameTimerHandle) <= 0;
}

PlayerResultData TimerEndGameCondition::GetPlayerResultData(PlayerResultData& data)
{
    return data;
}

void TimerEndGameCondition::Describe(Engine::Fields& f)
{
    f("Duration", Duration)("ShowTimer", ShowTimer);
    f.Check(Duration > 0, "Duration", "more than 0 seconds");
}

} // namespace Tovak
