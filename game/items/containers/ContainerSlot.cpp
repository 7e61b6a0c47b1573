/*
 * Swaps the box in a slot while keeping the slot subscribed to the opening of the box it holds.
 */
#include "game/items/containers/ContainerSlot.h"

#include "game/items/containers/Container.h"

namespace Tovak {

void ContainerSlot::EquipContainer(std::shared_ptr<Container> container)
{
    // A replaced box leaves without OnSlotCleared, which only Clear raises.
    LetGo();
    EquipedContainer = container;
    container->OnEquiped(Index);
    OnContainerEquipped(container);
    container->OnOpenned.Add(this, &ContainerSlot::Clear);
}

void ContainerSlot::Clear()
{
    LetGo();
    OnSlotCleared();
}

void ContainerSlot::LetGo()
{
    // Without this, opening a box that has already left would empty the slot of its successor.
    if (EquipedContainer)
        EquipedContainer->OnOpenned.Remove(this, &ContainerSlot::Clear);
    EquipedContainer.reset();
}

} // namespace Tovak
