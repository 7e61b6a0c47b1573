#pragma once

#include "engine/scene/Event.h"

#include <memory>

namespace Tovak {

class Container;

// Room for one of the player's boxes. It empties itself when the box is opened.
class ContainerSlot : public Engine::Trackable
{
public:
    explicit ContainerSlot(int index) : Index(index) {}

    const int Index;
    std::shared_ptr<Container> EquipedContainer; // or none
    Engine::Event<std::shared_ptr<Container>> OnContainerEquipped;
    Engine::Event<> OnSlotCleared;

    void EquipContainer(std::shared_ptr<Container> container);
    void Clear();
    void UnequipContainer() { Clear(); }
    bool IsEmpty() const { return !EquipedContainer; }

private:
    void LetGo();
};

} // namespace Tovak
