/*
 * Turns moments of play into named events for the analytics network and measures durations in real
 * time. Init starts the network with submission off, and InitWithConsent sets it by the player's
 * answer and opens the session that OnQuit closes. The start methods for single and multiplayer
 * each set a time stamp, from which the matching end method computes its duration, so start and
 * end have to come in pairs.
 */
#include "game/online/analytics/GameAnalyticsService.h"

#include "engine/log/Log.h"
#include "engine/scene/World.h"
#include "game/platform/Services.h"

using namespace Engine;

namespace Tovak {

namespace {

constexpr const char* SP_GAME_PLAYED = "SP_game_played";
constexpr const char* LEVEL_COMPLETE_DURATION = "level_complete_duration";
constexpr const char* MP_GAME_PLAYED = "MP_game_played";
constexpr const char* MP_GAME_MODE = "MP_game_mode_played";
constexpr const char* MP_MATCH_DURATION = "MP_match_duration";
constexpr const char* WEAPON_TYPE = "weapon_type";
constexpr const char* SKILL_USE = "skill_use";
constexpr const char* SESSION_DURATION = "session_duration";

// Parentheses matter here: they give 74 tildes, while braces would make a string of two
// characters.
const std::string Ruler(74, '~');

Platform::Analytics& Analytics()
{
    return *Platform::Services::Get().analytics;
}

// MP_GAME_MODE with the detail "duel" gives "MP_game_mode_played:duel".
std::string WithDetail(const char* name, const std::string& detail)
{
    return std::string(name) + ":" + detail;
}

} // namespace

// The stamps all begin at construction, so a duration asked for before its start event is counted
// from there and not from an unset value.
GameAnalyticsService::GameAnalyticsService()
    : startSessionTimeStamp(Now()), startPlaySpTimeStamp(Now()), mpMatchStatTimeStamp(Now())
{
    Analytics().SetManualSessions(true);
}

double GameAnalyticsService::Now()
{
    return World::Get().GetTime().Real();
}

void GameAnalyticsService::Init()
{
    Log::Info("INIT GAME ANALYTICS 1" + Ruler);
    Analytics().SetManualSessions(true);
    // Stays off until the player's answer is known.
    Analytics().SetSubmission(false);
    Analytics().Initialize();
    isInitialized_ = true;
    initializedStatusCode_ = 2;
    initSucceed_({*this});
}

void GameAnalyticsService::InitWithConsent(bool isChild, bool hasConsent)
{
    Log::Info("INIT GAME ANALYTICS 2 2222" + Ruler);
    hasTrackingConsent = hasConsent && !isChild;
    Analytics().SetAdvertisingTracking(hasTrackingConsent);
    // Set before the session starts, so that its opening already follows the answer. The session
    // is opened without consent too.
    Analytics().SetSubmission(hasTrackingConsent);
    Analytics().StartSession();
    hasSession_ = true;
}

void GameAnalyticsService::OnQuit()
{
    // The flag is cleared as it is read, so a second call sends nothing, and neither does a call
    // without a session.
    if (!std::exchange(hasSession_, false))
        return;
    // Must go out before the session ends. The time runs from construction, not from StartSession:
    // created at 2 s and quit at 62 s gives 60.
    Analytics().SendDesignEvent(SESSION_DURATION, Now() - startSessionTimeStamp);
    Analytics().EndSession();
}

void GameAnalyticsService::OnStartPlaySP(const std::vector<std::string>& weaponsList)
{
    startPlaySpTimeStamp = Now();
    Analytics().SendDesignEvent(SP_GAME_PLAYED, 1);
    SendWeapons(weaponsList);
}

void GameAnalyticsService::OnLevelCompletedSP()
{
    // A level started at 100 s and completed at 145.5 s reports 45.5.
    Analytics().SendDesignEvent(LEVEL_COMPLETE_DURATION, Now() - startPlaySpTimeStamp);
}

void GameAnalyticsService::OnStartMP(const std::string& gameModeName,
                                     const std::vector<std::string>& weaponsList)
{
    mpMatchStatTimeStamp = Now();
    Analytics().SendDesignEvent(MP_GAME_PLAYED, 1);
    Analytics().SendDesignEvent(WithDetail(MP_GAME_MODE, gameModeName), 1);
    SendWeapons(weaponsList);
}

void GameAnalyticsService::OnStopMP(const std::string& gameModeName)
{
    Analytics().SendDesignEvent(WithDetail(MP_MATCH_DURATION, gameModeName), Now() - mpMatchStatTimeStamp);
}

void GameAnalyticsService::OnSkillUsed(const std::string& skillGUID)
{
    Analytics().SendDesignEvent(WithDetail(SKILL_USE, skillGUID), 1);
}

void GameAnalyticsService::SendWeapons(const std::vector<std::string>& weaponsList)
{
    // A weapon listed twice is sent twice, and an empty list sends nothing.
    for (const std::string& weapon : weaponsList)
        Analytics().SendDesignEvent(WithDetail(WEAPON_TYPE, weapon), 1);
}

} // namespace Tovak
