#include "engine/content/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/visual/Camera.h"
#include "engine/visual/VirtualCamera.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ServiceProvider.h"
#include "game/core/camera/ICameraService.h"

using namespace Engine;

namespace Tovak {

namespace {

// As long as its map stands, the follow camera keeps to the hero from here: lower and nearer than in a
// fight.
class HubView : public Component
{
public:
    void Describe(Fields& f) override { f("offset", offset)("pitch", pitch)("fieldOfView", fieldOfView); }
    void OnEnabled() override
    {
        Exchange();
        Service<ICameraService>().ActivateCameraTarget(true);
    }
    void OnDisabled() override
    {
        if (auto* camera = ServiceProvider::FindService<ICameraService>()) { // none when the game ends
            camera->ActivateCameraTarget(false);
            Exchange();
        }
    }

private:
    void Exchange()
    {
        auto& view = *Service<IMasterManagerService>().GetVirtualCamera().Find<VirtualCamera>();
        std::swap(view.offset, offset);
        const float before = ToEuler(view.GetTransform().Rotation()).x;
        view.GetTransform().SetRotation(FromEuler({pitch, 0, 0}));
        pitch = before;
        if (view.camera)
            std::swap(view.camera->Find<Camera>()->fieldOfView, fieldOfView);
    }

    Vec3 offset{0, 7, -10};             // metres from the hero
    float pitch = 30, fieldOfView = 38; // degrees
};

const RegisterComponent<HubView> registration("HubView");

} // namespace

} // namespace Tovak
