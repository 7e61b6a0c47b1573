/*
 * Declares the service that reports play to the analytics network, with the session, the consent
 * and the time stamps it needs. Init comes first, then InitWithConsent, and OnQuit at the end.
 */
#pragma once

#include "game/online/analytics/IGameAnalyticsService.h"

namespace Tovak {

// Names the facts about play for the analytics network. It sends them on only with consent.
class GameAnalyticsService : public IGameAnalyticsService
{
public:
    GameAnalyticsService();

    OnlineServiceType ServiceType() const override { return OnlineServiceType::GAME_ANALYTICS; }
    bool IsInitialized() const override { return isInitialized_; }
    int InitializedStatusCode() const override { return initializedStatusCode_; }
    void Init() override;
    // Call it after Init, which would switch submission off again. A child counts as not
    // consenting, whatever hasConsent says.
    void InitWithConsent(bool isChild, bool hasConsent);
    void OnQuit(); // ends the session, when one was started
    Engine::Event<const OnlineServiceRequestInitEventArgs&>& OnInitSucceed() override { return initSucceed_; }
    Engine::Event<const OnlineServiceRequestInitEventArgs&>& OnInitFailed() override { return initFailed_; }

    void OnStartPlaySP(const std::vector<std::string>& weaponsList) override;
    void OnLevelCompletedSP() override;
    // Stopping sends nothing; a single-player duration is reported when the level is completed.
    void OnStopPlaySP() override {}
    void OnStartMP(const std::string& gameModeName, const std::vector<std::string>& weaponsList) override;
    void OnStopMP(const std::string& gameModeName) override;
    void OnSkillUsed(const std::string& skillGUID) override;

private:
    static double Now();
    static void SendWeapons(const std::vector<std::string>& weaponsList);

    bool isInitialized_ = false;
    // Holds -1 until Init has run.
    int initializedStatusCode_ = -1;
    bool hasSession_ = false;
    bool hasTrackingConsent = false;
    // Seconds of real time
    double startSessionTimeStamp;
    // Set anew at each single-player start, as the next one is at each match start, so the two
    // durations do not disturb each other.
    double startPlaySpTimeStamp;
    double mpMatchStatTimeStamp;
    Engine::Event<const OnlineServiceRequestInitEventArgs&> initSucceed_, initFailed_;
};

} // namespace Tovak
