/*
 * Gives the character the body, material and unarmed motions of its hero. EquipItem lets go of the
 * old hero, then asks for mesh and material, whose callbacks apply them only if the same hero is
 * still equipped. The material also yields to a costume, which is looked up in the inventory's
 * skin slots.
 */
#include "game/items/inventory/HeroEquippedSlot.h"

#include "engine/animation/Animator.h"
#include "engine/visual/Material.h"
#include "engine/visual/Mesh.h"
#include "engine/visual/Model.h"
#include "game/items/data/HeroData.h"
#include "game/items/inventory/EquipedSkinSlot.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/owned/Hero.h"

using Engine::Asset;

namespace Tovak {

void HeroEquippedSlot::EquipItem(std::shared_ptr<Tovak::Item> item)
{
    // Compares by guid, so another item of the same hero changes nothing and OnOccupied isn't
    // sent.
    if (hero && item->ItemData->guid == hero->ItemData->guid)
        return;
    UnequipItem();
    HeroSlot::EquipItem(item);
    HeroData& data = *hero->HeroData;
    data.GetMesh(IfStillEquipped(&HeroEquippedSlot::OnMeshLoaded));
    data.GetMaterial(IfStillEquipped(&HeroEquippedSlot::OnMaterialLoaded));
    // The animator is looked for upwards from the model; without a model, an animator or a
    // controller the motions stay as they are.
    if (auto* animator =
            skinnedMeshRenderer ? skinnedMeshRenderer->FindInParents<Engine::Animator>() : nullptr)
        if (auto controller = data.GetOverrideController(WeaponSubType::UNARMED))
            animator->SetController(std::move(controller));
    OnOccupied(*this, item.get(), true);
}

void HeroEquippedSlot::UnequipItem()
{
    // Released before the base call, which clears hero.
    if (hero) {
        hero->HeroData->ReleaseMaterial();
        hero->HeroData->RelaseMesh();
    }
    HeroSlot::UnequipItem();
}

std::function<void(const std::shared_ptr<Asset>&)> HeroEquippedSlot::IfStillEquipped(Callback callback)
{
    // Captures the Hero object and not its guid, so an asset asked for by an earlier object is
    // dropped even if the guid is the same.
    return [slot = Engine::Ref<HeroEquippedSlot>(this), equipped = hero,
            callback](const std::shared_ptr<Asset>& loaded) {
        if (slot && slot->hero == equipped)
            (slot.Get()->*callback)(loaded);
    };
}

void HeroEquippedSlot::OnMeshLoaded(const std::shared_ptr<Asset>& loaded)
{
    if (auto mesh = std::dynamic_pointer_cast<Engine::Mesh>(loaded); mesh && skinnedMeshRenderer)
        skinnedMeshRenderer->SetMesh(std::move(mesh));
}

void HeroEquippedSlot::OnMaterialLoaded(const std::shared_ptr<Asset>& loaded)
{
    // A costume may have been quicker. It gives way to these colours when it is taken off.
    const auto costume = inventory.EquipedSkinSlots().find(SkinPart::COSTUME);
    // A costume counts from the moment its skin is in the slot, even if its own material is still
    // loading.
    const bool isDressed = costume != inventory.EquipedSkinSlots().end() && costume->second->skin;
    if (skinnedMeshRenderer && !isDressed)
        skinnedMeshRenderer->SetMaterial(std::dynamic_pointer_cast<Engine::Material>(loaded));
}

} // namespace Tovak
