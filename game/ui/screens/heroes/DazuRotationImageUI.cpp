/*
 * Turns the hero's scene object about its vertical axis while the player drags. The object comes
 * from IMasterManagerservice lookup at the start, repeated on a drag as long as none is held.
 */
#include "engine/content/Fields.h"
#include "engine/scene/Component.h"
#include "engine/ui/PointerEvent.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ServiceProvider.h"

namespace Tovak {

namespace {

// Lets a finger turn the hero, as he stands in the hub.
class DazuRotationImageUI : public Engine::Component, public Engine::DragHandler
{
public:
    void Describe(Engine::Fields& f) override { f("rotateSpeed", rotateSpeed); }
    void OnStart() override { FindDazu(); }
    void OnDrag(Engine::PointerEvent& event) override;

private:
    void FindDazu();

    float rotateSpeed = 0.5f; // degrees for each pixel
    Engine::Ref<Engine::SceneObject> dazuTransform;
};

const Engine::RegisterComponent<DazuRotationImageUI> registration("DazuRotationImageUI");

} // namespace

void DazuRotationImageUI::FindDazu()
{
    if (const auto* manager = ServiceProvider::FindService<IMasterManagerService>())
        dazuTransform = manager->Dazu();
}

void DazuRotationImageUI::OnDrag(Engine::PointerEvent& event)
{
    if (!dazuTransform)
        FindDazu();
    // At the default speed a delta.x of 40 turns him by -20 degrees. The step is multiplied onto
    // the present rotation, so successive drags add up.
    if (dazuTransform)
        dazuTransform->SetLocalRotation(dazuTransform->LocalRotation() *
                                        Engine::FromEuler({0, -rotateSpeed * event.delta.x, 0}));
}

} // namespace Tovak
