#pragma once

#include "engine/scene/Ref.h"
#include "game/items/data/SkinPart.h"
#include "game/items/inventory/SkinSlot.h"

namespace Engine {
class Asset;
class Model;
class SceneObject;
} // namespace Engine

namespace Tovak {

class Inventory;

// A costume or a hat that is worn: puts it on the character.
class EquipedSkinSlot : public SkinSlot
{
public:
    EquipedSkinSlot(SkinPart allowedType, Engine::Ref<Engine::Model> meshRenderer,
                    Engine::Ref<Engine::SceneObject> hatTransform, Inventory& inventory)
        : AllowedType(allowedType), meshRenderer(meshRenderer), hatTransform(hatTransform),
          inventory(inventory)
    {
    }

    const SkinPart AllowedType;
    Engine::Ref<Engine::SceneObject> HatObject; // or none

    void EquipItem(std::shared_ptr<Tovak::Item> item) override;
    void UnequipItem() override;

    void OnCostumeMaterialLoaded(const std::shared_ptr<Engine::Asset>& loaded);
    void OnHatLoaded(const std::shared_ptr<Engine::Asset>& loaded);

private:
    // The callback, unless another skin or none is worn by the time that the asset is there.
    using Callback = void (EquipedSkinSlot::*)(const std::shared_ptr<Engine::Asset>&);
    std::function<void(const std::shared_ptr<Engine::Asset>&)> IfStillWorn(Callback callback);

    Engine::Ref<Engine::Model> meshRenderer;
    Engine::Ref<Engine::SceneObject> hatTransform;
    Inventory& inventory;
};

} // namespace Tovak
