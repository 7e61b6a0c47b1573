#include "game/ui/screens/containers/ContainerInventoryUIController.h"

#include "engine/content/Fields.h"
#include "engine/ui/CanvasGroup.h"
#include "game/core/ServiceProvider.h"
#include "game/items/containers/ContainerSlot.h"
#include "game/items/containers/IContainerService.h"
#include "game/ui/screens/containers/ContainerSlotUI.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<ContainerInventoryUIController>
    registration("ContainerInventoryUIController");
}

void ContainerInventoryUIController::Describe(Engine::Fields& f)
{
    f("parentCanvasGroup", parentCanvasGroup)("slots", slots);
}

void ContainerInventoryUIController::OnStart()
{
    ServiceProvider::AddOrReplaceService<IContainerInventoryUIService>(this);
    const auto& held = ServiceProvider::GetService<IContainerService>().GetSlots();
    for (size_t i = 0; i < held.size(); ++i)
        slots.at(i)->Init(held[i], static_cast<int>(i));
}

bool ContainerInventoryUIController::IsActive() const
{
    return parentCanvasGroup->Alpha() == 1;
}

} // namespace Tovak
