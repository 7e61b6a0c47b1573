#include "engine/scene/SceneObject.h"
#include "game/campaign/ITutorialService.h"

namespace Tovak {

namespace {

// Stands where the tutorials will: as long as there are none, the player has passed them all.
class PassedTutorialService : public Engine::Component, public ITutorialService
{
public:
    std::shared_ptr<CombatTutorialDatabase> CombatTutorialDatabse() const override { return nullptr; }
    bool CombatTutorialPassed() const override { return true; }
    bool FirstLevelTutorialPassed() const override { return true; }
    bool HubTutorialPassed() const override { return true; }
    bool AllTutorialPassed() const override { return true; }
    std::shared_ptr<Container> GetTutorialContainer() override { return nullptr; }
    void RegisterStepInfoTracker(TutorialStepInfoTracker&) override {}
    void UnregisterStepInfoTracker(TutorialStepInfoTracker&) override {}
    TutorialStepInfo* TryGetStepInfo(int) const override { return nullptr; }
    std::shared_ptr<MapInfo> TutorialMapInfo() const override { return nullptr; }
};

const Engine::RegisterComponent<PassedTutorialService> registration("PassedTutorialService");

} // namespace

} // namespace Tovak
