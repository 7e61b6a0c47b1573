#include "engine/content/Fields.h"
#include "engine/scene/Component.h"

namespace Tovak {

namespace {

// Stays at one distance from its target, and at one height whatever the target does.
class SimpleCameraFollow : public Engine::Component
{
public:
    Engine::Ref<Engine::SceneObject> targetTransform;
    Engine::Vec3 offset{0}; // from here to the target

    void OnLateUpdate() override;
    void Describe(Engine::Fields& fields) override;
};

const Engine::RegisterComponent<SimpleCameraFollow> registration("SimpleCameraFollow");

} // namespace

void SimpleCameraFollow::OnLateUpdate()
{
    if (!targetTransform)
        return;
    const Engine::Vec3 target = targetTransform->Position();
    GetTransform().SetPosition({target.x - offset.x, -offset.y, target.z - offset.z});
}

void SimpleCameraFollow::Describe(Engine::Fields& f)
{
    f("targetTransform", targetTransform)("offset", offset);
}

} // namespace Tovak
