#pragma once

#include "game/campaign/tutorial/ObjectDisabledTutorialStep.h"

#include <memory>

namespace Engine {
class Template;
}

namespace Tovak {

class ItemData;

// Points at an item in the inventory's grid. A button of its own lies over the item and passes the tap on.
class InventorySlotTutorialStep : public ObjectDisabledTutorialStep
{
public:
    bool StartStep(bool isFirst, bool isLast) override;
    void DisableStep() override;
    void Describe(Engine::Fields& fields) override;

private:
    std::shared_ptr<ItemData> targetItem;
    std::shared_ptr<Engine::Template> dummyButtonTemplate, replacementTemplate;
    Engine::Ref<Engine::SceneObject> dummyButton;
    Engine::Ref<Engine::SceneObject> replacement; // keeps the grid in order while the item is lifted
};

} // namespace Tovak
