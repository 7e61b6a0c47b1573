#include "game/campaign/IMapsManagerService.h"
#include "game/campaign/MapInfo.h"
#include "game/campaign/markers/CameraStartPoint.h"
#include "game/core/IEventAggregator.h"
#include "game/core/ITracker.h"
#include "game/core/SequenceLoader.h"
#include "game/core/ServiceProvider.h"
#include "game/core/camera/CameraTarget.h"
#include "game/core/events/ApplicationEvents.h"

namespace Tovak {

namespace {

constexpr int AfterTheMapsCamera = 399; // in the order of a loading's steps

// Moves the camera's target to the start point of a map that was loaded, and lets it follow as the map wants.
class MapCamera : public Engine::Component, public ISubscriber<OnStartLoadSequenceEventArgs>
{
public:
    void OnStart() override { Service<IEventAggregator>().Subscribe<OnStartLoadSequenceEventArgs>(this); }

    void Handler(const void*, const OnStartLoadSequenceEventArgs& e) override
    {
        e.SequenceLoader.AddEnumerator([this] { return MoveToStart(); }, AfterTheMapsCamera);
    }

private:
    Engine::Routine MoveToStart()
    {
        co_await Engine::NextFrame();
        auto& target = *Find<CameraTarget>();
        const auto map = Service<IMapsManagerService>().ActiveMapInfo();
        if (map && map->cameraConfig)
            target.UpdateFromConfig(*map->cameraConfig);
        const CameraStartPoint* start = Service<ITracker<CameraStartPoint>>().GetFirst();
        target.TeleportCameraAndTarget(start ? start->GetWorldPosition() : Engine::Vec3(0));
        co_await Engine::NextFrame();
    }
};

const Engine::RegisterComponent<MapCamera> registration("MapCamera");

} // namespace

} // namespace Tovak
