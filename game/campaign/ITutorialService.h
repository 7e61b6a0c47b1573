#pragma once

#include "game/core/IService.h"

#include <memory>

namespace Tovak {

class CombatTutorialDatabase;
class Container;
class MapInfo;
class TutorialStepInfo;
class TutorialStepInfoTracker;

// How far the player has come through the combat, first-level and hub tutorials.
class ITutorialService : public IService
{
public:
    virtual std::shared_ptr<CombatTutorialDatabase> CombatTutorialDatabse() const = 0;
    virtual bool CombatTutorialPassed() const = 0;
    virtual bool FirstLevelTutorialPassed() const = 0;
    virtual bool HubTutorialPassed() const = 0;
    virtual bool AllTutorialPassed() const = 0;
    virtual std::shared_ptr<Container> GetTutorialContainer() = 0; // a new one each time
    virtual void RegisterStepInfoTracker(TutorialStepInfoTracker& tracker) = 0;
    virtual void UnregisterStepInfoTracker(TutorialStepInfoTracker& tracker) = 0;
    virtual TutorialStepInfo* TryGetStepInfo(int index) const = 0; // none when nobody knows it
    virtual std::shared_ptr<MapInfo> TutorialMapInfo() const = 0;
};

} // namespace Tovak
