/*
 * Puts a worn costume or hat on the character and takes it off again. Equipping empties the slot,
 * stores the skin and asks for its asset; a costume's asset becomes the model's material, a hat's
 * is instantiated under the hat transform. An asset can arrive after the skin has been changed, so
 * the requests go through IfStillWorn.
 */
#include "game/items/inventory/EquipedSkinSlot.h"

#include "engine/content/Template.h"
#include "engine/visual/Material.h"
#include "engine/visual/Model.h"
#include "game/items/data/HeroData.h"
#include "game/items/data/SkinData.h"
#include "game/items/inventory/HeroEquippedSlot.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/owned/Hero.h"
#include "game/items/owned/Skin.h"

using Engine::Asset;

namespace Tovak {

void EquipedSkinSlot::EquipItem(std::shared_ptr<Tovak::Item> item)
{
    UnequipItem();
    SkinSlot::EquipItem(item);
    if (skin) {
        const auto& hero = inventory.HeroEquippedSlot()->hero;
        const bool isCostume = skin->SkinData->SkinPart == SkinPart::COSTUME;
        // Without a hero the guid passed is 0. OnOccupied below doesn't wait for the asset.
        skin->SkinData->GetModel(IfStillWorn(isCostume ? &EquipedSkinSlot::OnCostumeMaterialLoaded
                                                       : &EquipedSkinSlot::OnHatLoaded),
                                 hero ? hero->ItemData->guid : uint16_t{0});
    }
    OnOccupied(*this, item.get(), true);
}

void EquipedSkinSlot::UnequipItem()
{
    if (!skin)
        return;
    const auto& hero = inventory.HeroEquippedSlot()->hero;
    const bool isCostume = skin->SkinData->SkinPart == SkinPart::COSTUME;
    if (!isCostume && HatObject)
        HatObject->Destroy();
    SkinSlot::UnequipItem();
    // Asked for after the base call, so that IfStillWorn captures the emptied slot; with the old
    // skin captured, the hero's own material would be dropped on arrival.
    if (isCostume && hero)
        hero->HeroData->GetMaterial(IfStillWorn(&EquipedSkinSlot::OnCostumeMaterialLoaded));
}

std::function<void(const std::shared_ptr<Asset>&)> EquipedSkinSlot::IfStillWorn(Callback callback)
{
    // Both the slot and its skin are captured now. The Ref guards against a slot that is gone, the
    // comparison against a late asset for an earlier skin.
    return [slot = Engine::Ref<EquipedSkinSlot>(this), worn = skin,
            callback](const std::shared_ptr<Asset>& loaded) {
        if (slot && slot->skin == worn)
            (slot.Get()->*callback)(loaded);
    };
}

void EquipedSkinSlot::OnCostumeMaterialLoaded(const std::shared_ptr<Asset>& loaded)
{
    if (meshRenderer)
        meshRenderer->SetMaterial(std::dynamic_pointer_cast<Engine::Material>(loaded));
}

void EquipedSkinSlot::OnHatLoaded(const std::shared_ptr<Asset>& loaded)
{
    const auto hat = std::dynamic_pointer_cast<Engine::Template>(loaded);
    if (!hat || !hatTransform)
        return;
    if (HatObject) // it was asked for twice
        HatObject->Destroy();
    HatObject = hat->Instantiate(hatTransform.Get(), [](Engine::SceneObject& object) {
        // The hat sits exactly at hatTransform, unturned and at that object's scale.
        object.SetLocal(Engine::Vec3(0), Engine::NoRotation, Engine::Vec3(1));
    });
}

} // namespace Tovak
