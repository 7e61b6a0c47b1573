#include "engine/content/Fields.h"
#include "engine/scene/Component.h"
#include "engine/ui/CanvasGroup.h"
#include "game/core/ServiceProvider.h"
#include "game/items/containers/ContainerSlot.h"
#include "game/items/containers/IContainerService.h"
#include "game/ui/screens/containers/ContainerSlotUI.h"
#include "game/ui/screens/containers/IContainerInventoryUIService.h"

#include <vector>

namespace Tovak {

namespace {

// The row of the player's boxes, one widget for each slot.
class ContainerInventoryUIController : public Engine::Component, public IContainerInventoryUIService
{
public:
    void OnStart() override;
    void Describe(Engine::Fields& fields) override;

    bool IsActive() const override;

private:
    Engine::Ref<Engine::CanvasGroup> parentCanvasGroup;
    std::vector<Engine::Ref<ContainerSlotUI>> slots;
};

const Engine::RegisterComponent<ContainerInventoryUIController>
    registration("ContainerInventoryUIController");

} // namespace

void ContainerInventoryUIController::Describe(Engine::Fields& f)
{
    f("parentCanvasGroup", parentCanvasGroup)("slots", slots);
}

void ContainerInventoryUIController::OnStart()
{
    ServiceProvider::AddOrReplaceService<IContainerInventoryUIService>(this);
    const auto& held = Service<IContainerService>().GetSlots();
    for (size_t i = 0; i < held.size(); ++i)
        slots.at(i)->Init(held[i], static_cast<int>(i));
}

bool ContainerInventoryUIController::IsActive() const
{
    return parentCanvasGroup->Alpha() == 1;
}

} // namespace Tovak
