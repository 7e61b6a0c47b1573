#include "engine/content/Fields.h"
#include "engine/input/Input.h"
#include "engine/physics/Physics.h"
#include "engine/scene/World.h"
#include "engine/visual/Camera.h"
#include "game/combat/looks/SplatterManager.h"

using namespace Engine;

namespace Tovak {

namespace {

// Paints wherever the mouse points while its left button is held.
class SplatterTest : public Component
{
public:
    void Describe(Fields& f) override { f("camera", camera); }
    void OnUpdate() override
    {
        const auto& input = GetWorld().System<Input>();
        if (!input.IsFingerDown() || !camera)
            return;
        const Ray ray = camera->ScreenToRay(input.PointerPosition());
        if (const RayHit hit = Physics::Raycast(ray.origin, ray.direction, camera->farPlane))
            splatter.Spawn(hit.point, Vec3(1, 0, 0));
    }

private:
    SplatterManager splatter;
    Ref<Camera> camera;
};

const RegisterComponent<SplatterTest> registration("SplatterTest");

} // namespace

} // namespace Tovak
