#pragma once

#include "game/campaign/ITutorialService.h"

namespace Tovak {

// A player who has come as far as the test says.
struct FakeTutorialService : ITutorialService
{
    bool combat = true, firstLevel = true, hub = true;

    std::shared_ptr<CombatTutorialDatabase> CombatTutorialDatabse() const override { return nullptr; }
    bool CombatTutorialPassed() const override { return combat; }
    bool FirstLevelTutorialPassed() const override { return firstLevel; }
    bool HubTutorialPassed() const override { return hub; }
    bool AllTutorialPassed() const override { return combat && firstLevel && hub; }
    std::shared_ptr<Container> GetTutorialContainer() override { return nullptr; }
    void RegisterStepInfoTracker(TutorialStepInfoTracker&) override {}
    void UnregisterStepInfoTracker(TutorialStepInfoTracker&) override {}
    TutorialStepInfo* TryGetStepInfo(int) const override { return nullptr; }
    std::shared_ptr<MapInfo> TutorialMapInfo() const override { return nullptr; }
};

} // namespace Tovak
