/*
 * Declares the service that holds the player's progress through three lessons as three flags and
 * answers questions about it through ITutorialService. Five Handler overloads take the game events
 * that bear on the lessons, and OnLoad and WriteSave exchange the record with the save system as a
 * string. Screens made at run time register their trackers here, and TryGetStepInfo gives access
 * by number to the infos they carry.
 */
#pragma once

#include "engine/scene/Component.h"
#include "game/campaign/ITutorialService.h"
#include "game/core/ISubscriber.h"
#include "game/core/events/ApplicationEvents.h"
#include "game/core/events/CombatEvents.h"
#include "game/core/events/MapEvents.h"
#include "game/core/events/TutorialEvents.h"
#include "game/online/SavedRecord.h"

#include <vector>

namespace Tovak {

class FirstLevelTutorial;
class HubTutorial;
class TutorialStep;

// Leads a newcomer through the fighting lesson, his first level and his new home, and remembers how far
// he has come. It listens only for what concerns the next of the three.
class TutorialService : public Engine::Component,
                        public ITutorialService,
                        public SavedRecord,
                        public ISubscriber<OnCombatTutorialFinishedEventArgs>,
                        public ISubscriber<OnMapStarPlayEventArgs>,
                        public ISubscriber<OnBossDeathEventArgs>,
                        public ISubscriber<OnWaitingForRevivalEventArgs>,
                        public ISubscriber<OnHubEnterEventArgs>
{
public:
    // For scripts and tests: players who start with this set need no lessons.
    static inline bool StartsTaught = false;

    struct TutorialSave
    {
        // The flags start false, so a save that nothing was read into describes a player with
        // every lesson still ahead.
        bool combatPassed = false, firstPassed = false, hubPassed = false;
        void Describe(Engine::Fields& fields);
    };

    void OnCreated() override;
    void OnStart() override;
    void Describe(Engine::Fields& fields) override;

    std::shared_ptr<CombatTutorialDatabase> CombatTutorialDatabse() const override
    {
        return combatTutorialDB;
    }
    bool CombatTutorialPassed() const override { return passed.combatPassed; }
    bool FirstLevelTutorialPassed() const override { return passed.firstPassed; }
    bool HubTutorialPassed() const override { return passed.hubPassed; }
    // One open lesson is enough for false: with combat and first level passed but the hub not, the
    // answer is still false.
    bool AllTutorialPassed() const override
    {
        return passed.combatPassed && passed.firstPassed && passed.hubPassed;
    }
    std::shared_ptr<Container> GetTutorialContainer() override;
    void RegisterStepInfoTracker(TutorialStepInfoTracker& tracker) override;
    void UnregisterStepInfoTracker(TutorialStepInfoTracker& tracker) override;
    // The info is a component of some screen and goes with it, so don't keep the pointer. A
    // tracker answers nullptr for a number it lacks; test for it.
    TutorialStepInfo* TryGetStepInfo(int index) const override;
    std::shared_ptr<MapInfo> TutorialMapInfo() const override { return tutorialMapInfo; }

    Tovak::SaveCategory SaveCategory() const override { return Tovak::SaveCategory::GENERAL; }
    SaveKey Key() const override { return SaveKey::TUTORIAL; }
    void OnLoad(const std::string& saveData) override;

    void Handler(const void* sender, const OnCombatTutorialFinishedEventArgs& e) override;
    void Handler(const void* sender, const OnMapStarPlayEventArgs& e) override;
    void Handler(const void* sender, const OnBossDeathEventArgs& e) override;
    void Handler(const void* sender, const OnWaitingForRevivalEventArgs& e) override;
    void Handler(const void* sender, const OnHubEnterEventArgs& e) override;

protected:
    std::string WriteSave() override;

private:
    using Steps = std::vector<Engine::Ref<TutorialStep>>;

    void Listen(); // for the next milestone only
    void Keep();   // saves, and listens on
    Engine::Routine KeepWin();
    void ShowSteps(Steps steps, float delayBeforeFirst, std::function<void()> OnAllFinished = {});
    // The list comes by value because a routine can outlive the call that started it, and a
    // reference to the caller's list could dangle during the delay.
    Engine::Routine StartFirstStep(Steps steps, float delay);
    Engine::Routine ShowHubSteps();
    void OnHubStepsFinished();
    void OnSkip();
    void EndSteps(const Steps& steps);
    void ResetAndAddStartingWeaponsAndSkills();

    std::shared_ptr<CombatTutorialDatabase> combatTutorialDB;
    std::shared_ptr<MapInfo> tutorialMapInfo;
    Engine::Ref<FirstLevelTutorial> firstLevelTutorial;
    Engine::Ref<HubTutorial> hubTutorial;
    TutorialSave passed;
    // Holds trackers, not infos, and doesn't own them. A tracker enters in its OnCreated and
    // leaves in its OnDestroyed; an entry left behind would dangle.
    std::vector<TutorialStepInfoTracker*> stepInfos;
    // Two handles, so that either routine can be stopped without touching the other.
    Engine::RoutineHandle stepsRoutine, hubRoutine;
};

} // namespace Tovak
