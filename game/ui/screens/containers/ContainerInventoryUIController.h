#pragma once

#include "engine/scene/Component.h"
#include "game/ui/screens/containers/IContainerInventoryUIService.h"

#include <vector>

namespace Engine {
class CanvasGroup;
}

namespace Tovak {

class ContainerSlotUI;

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

} // namespace Tovak
