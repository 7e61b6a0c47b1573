#include "engine/content/Fields.h"
#include "engine/log/Log.h"
#include "game/campaign/markers/Bench.h"
#include "game/campaign/markers/FinishPoint.h"
#include "game/campaign/markers/WanderPoint.h"
#include "game/core/EventAggregator.h"
#include "game/core/ServiceProvider.h"
#include "game/core/Tracker.h"

using namespace Engine;

namespace Tovak {

namespace {

template <class T> void AddTracker()
{
    ServiceProvider::AddOrReplaceService<ITracker<T>>(std::make_shared<Tracker<T>>());
}

// Stands in for the master game manager where only the dog is tried.
class GameManagerTest : public Component
{
public:
    static constexpr int CreationOrder = -1000; // the others ask for services when they are created

    void Describe(Fields& f) override
    {
        f("wanderButton", wanderButton)("goToBenchButton", goToBenchButton);
        f("onDeathEventButton", onDeathEventButton)("onTimerEndEventButton", onTimerEndEventButton);
        f("currentStateText", currentStateText)("dizTestController", dizTestController);
    }
    void OnCreated() override
    {
        Log::Info("Init game Manager!");
        ServiceProvider::AddOrReplaceService<IEventAggregator>(std::make_shared<EventAggregator>());
        AddTracker<WanderPoint>();
        AddTracker<Bench>();
        AddTracker<FinishPoint>();
        AddTracker<DizFinishPoint>(); // the kind that the dog looks for
        AddTracker<IAttackable>();
    }

private:
    Ref<SceneObject> wanderButton, goToBenchButton, onDeathEventButton, onTimerEndEventButton,
        currentStateText, dizTestController;
};

const RegisterComponent<GameManagerTest> registration("GameManagerTest");

} // namespace

} // namespace Tovak
