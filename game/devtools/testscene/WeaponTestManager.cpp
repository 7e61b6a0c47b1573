/*
 * Registers the services for a scene that tries weapons without the full game: events, a tracker
 * of attackable things, input, upgrades, camera, statistics and resources. All of it happens once,
 * at creation. The camera service is built around the virtual camera that the
 * IMasterManagerService supplies, which is why that service has to be registered first.
 */
#include "engine/content/Fields.h"
#include "engine/scene/World.h"
#include "engine/visual/VirtualCamera.h"
#include "game/combat/IAttackable.h"
#include "game/core/EventAggregator.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ServiceProvider.h"
#include "game/core/Tracker.h"
#include "game/core/camera/CameraImpulseConfig.h"
#include "game/core/camera/CameraService.h"
#include "game/core/camera/CameraTarget.h"
#include "game/core/input/JoystickPackInputService.h"
#include "game/items/ResourcesService.h"
#include "game/items/progress/UpgradeData.h"
#include "game/items/progress/UpgradesService.h"
#include "game/liveops/StatsService.h"

using namespace Engine;

namespace Tovak {

namespace {

// Stands in for the master game manager where only weapons are tried. Somebody else must be the
// IMasterManagerService before.
class WeaponTestManager : public Component
{
public:
    // Later than TestMaster with its -1100, since InitServices asks for the service which that one
    // registers.
    static constexpr int CreationOrder = -900;

    void Describe(Fields& f) override
    {
        f("mainCamera", mainCamera)("availableUpgrades", availableUpgrades)("joystickInput", joystickInput);
        f("attackJoysticInput", attackJoysticInput)("heavyAttackJoysticInput", heavyAttackJoysticInput);
        f("dazu", dazu);
    }
    void OnCreated() override { InitServices(); }

private:
    void InitServices()
    {
        using Services = ServiceProvider;
        // A new aggregator takes the place of one registered before, and subscriptions made with
        // the old one are not carried over. Whoever wants to hear of events in this scene must
        // subscribe after this line.
        Services::AddOrReplaceService<IEventAggregator>(std::make_shared<EventAggregator>());
        Services::AddOrReplaceService<ITracker<IAttackable>>(std::make_shared<Tracker<IAttackable>>());
        Services::AddOrReplaceService<IInputService>(std::make_shared<JoystickPackInputService>());
        Services::AddOrReplaceService<IUpgradesService>(std::make_shared<UpgradesService>(availableUpgrades));
        // The object given here must carry a VirtualCamera, and mainCamera must be assigned, as
        // both are dereferenced below.
        const SceneObject& follower = Service<IMasterManagerService>().GetVirtualCamera();
        // The camera service wants a target, and this scene manager has no figure to offer, so an
        // object made on the spot serves as one. Nothing in this class moves it afterwards.
        auto& nobody = GetWorld().AddObject("Camera Target").AddComponent<CameraTarget>();
        Services::AddOrReplaceService<ICameraService>(
            std::make_shared<CameraService>(*mainCamera, nobody, *follower.Find<VirtualCamera>(), nullptr));
        Services::AddOrReplaceService<IStatsService>(std::make_shared<StatsService>());
        Services::AddOrReplaceService<IResourcesService>(std::make_shared<ResourcesService>());
    }

    Ref<SceneObject> mainCamera, joystickInput, attackJoysticInput, heavyAttackJoysticInput, dazu;
    std::vector<std::shared_ptr<UpgradeData>> availableUpgrades;
};

const RegisterComponent<WeaponTestManager> registration("WeaponTestManager");

} // namespace

} // namespace Tovak
