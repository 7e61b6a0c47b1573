#pragma once

#include "engine/scene/Ref.h"
#include "game/items/inventory/HeroSlot.h"

namespace Engine {
class Asset;
class Model;
} // namespace Engine

namespace Tovak {

class Inventory;

// The hero that a character is: gives it the hero's body, colours and motions.
class HeroEquippedSlot : public HeroSlot
{
public:
    HeroEquippedSlot(Engine::Ref<Engine::Model> skinnedMeshRenderer, const Inventory& inventory)
        : skinnedMeshRenderer(skinnedMeshRenderer), inventory(inventory)
    {
    }

    void EquipItem(std::shared_ptr<Tovak::Item> item) override; // nothing for the hero that it is already
    void UnequipItem() override;

    void OnMeshLoaded(const std::shared_ptr<Engine::Asset>& loaded);
    void OnMaterialLoaded(const std::shared_ptr<Engine::Asset>& loaded);

private:
    using Callback = void (HeroEquippedSlot::*)(const std::shared_ptr<Engine::Asset>&);
    std::function<void(const std::shared_ptr<Engine::Asset>&)> IfStillEquipped(Callback callback);

    Engine::Ref<Engine::Model> skinnedMeshRenderer;
    const Inventory& inventory;
};

} // namespace Tovak
