/*
 * Each update with a hero at hand compares him with what the figure wears and takes over what
 * differs. The body's mesh and material are set directly, while hat and weapon models are
 * requested and placed by a callback. wornHat and heldWeapon remember what the player has on, not
 * what is already visible, so a request goes out once per change. When something new appears after
 * the first dressing, a random taunt is triggered.
 */
#include "engine/animation/Animator.h"
#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/scene/WhileAlive.h"
#include "engine/scene/World.h"
#include "engine/visual/Material.h"
#include "engine/visual/Mesh.h"
#include "engine/visual/Model.h"
#include "game/combat/WeaponController.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ServiceProvider.h"
#include "game/items/data/HeroData.h"
#include "game/items/data/SkinData.h"
#include "game/items/data/WeaponData.h"
#include "game/items/inventory/EquipedSkinSlot.h"
#include "game/items/inventory/EquipedWeaponSlot.h"
#include "game/items/inventory/HeroEquippedSlot.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/owned/Hero.h"
#include "game/items/owned/Skin.h"
#include "game/items/owned/Weapon.h"

using namespace Engine;

namespace Tovak {

namespace {

// A figure on a stage that looks as the player's hero does now, with his first weapon in hand. It is
// glad about everything new.
class DressedHero : public Component
{
public:
    void Describe(Fields& f) override { f("hat", hat)("hand", hand)("antics", antics); }
    void OnUpdate() override;

private:
    void CopyBody(const SceneObject& hero);
    void WearHat(const Inventory& inventory);
    void HoldWeapon(const Inventory& inventory);
    void Put(const std::shared_ptr<Asset>& loaded, Ref<SceneObject>& shown, SceneObject& place);

    Ref<SceneObject> hat, hand; // where they go
    int antics = 3;             // that the animator knows
    Ref<SceneObject> shownHat, shownWeapon;
    std::shared_ptr<Skin> wornHat;
    std::shared_ptr<Weapon> heldWeapon;
    bool isNew = true;
};

const RegisterComponent<DressedHero> registration("DressedHero");

} // namespace

void DressedHero::OnUpdate()
{
    const SceneObject* hero = Service<IMasterManagerService>().Dazu();
    const auto* inventory = hero ? hero->Find<Inventory>() : nullptr;
    if (!inventory)
        return;
    // Taken before the three calls below, which overwrite the state they are compared with.
    const auto materialBefore = Find<Model>()->GetMaterial();
    const auto hatBefore = wornHat;
    const auto weaponBefore = heldWeapon;
    CopyBody(*hero);
    WearHat(*inventory);
    HoldWeapon(*inventory);
    // Taking a hat or weapon away leaves a null pointer, which does not count as a change here.
    const bool isChanged = materialBefore != Find<Model>()->GetMaterial() ||
                           (wornHat && wornHat != hatBefore) || (heldWeapon && heldWeapon != weaponBefore);
    // isNew is read only when something changed: the first change clears it without a taunt, and
    // later ones do taunt.
    if (isChanged && !std::exchange(isNew, false)) {
        auto& animator = *Find<Animator>();
        animator.SetInt("TauntIndex", GetWorld().GetRandom().Int(0, antics));
        animator.SetTrigger("Taunt");
    }
}

void DressedHero::CopyBody(const SceneObject& hero)
{
    const auto& original = *hero.FindInChildren<Model>();
    auto& copy = *Find<Model>();
    if (copy.GetMesh() != original.GetMesh())
        copy.SetMesh(original.GetMesh());
    if (copy.GetMaterial() != original.GetMaterial())
        copy.SetMaterial(original.GetMaterial());
}

void DressedHero::WearHat(const Inventory& inventory)
{
    const auto& worn = inventory.EquipedSkinSlots().at(SkinPart::HAT)->skin;
    if (worn == wornHat)
        return;
    // Set before the model arrives, or each update until then would ask for it again.
    wornHat = worn;
    if (shownHat)
        shownHat->Destroy();
    const auto& hero = inventory.HeroEquippedSlot()->hero;
    // worn is captured as a copy of the pointer. If hat A arrives after the player has switched to
    // B, wornHat no longer equals A and the model is dropped.
    const auto show = [this, worn](const std::shared_ptr<Asset>& loaded) {
        if (wornHat == worn)
            Put(loaded, shownHat, *hat);
    };
    if (worn)
        worn->SkinData->GetModel(WhileAlive(*this, show), hero ? hero->ItemData->guid : uint16_t{0});
}

void DressedHero::HoldWeapon(const Inventory& inventory)
{
    std::shared_ptr<Weapon> first;
    const auto& slots = inventory.EquipedWeaponSlots();
    // Slot 0 is skipped. With slot 1 empty and a weapon in slot 2, that weapon is held.
    for (size_t i = 1; i < slots.size() && !first; ++i)
        first = slots[i]->weapon;
    if (first == heldWeapon)
        return;
    heldWeapon = first;
    if (shownWeapon)
        shownWeapon->Destroy();
    const auto& hero = inventory.HeroEquippedSlot()->hero;
    const WeaponSubType type = first ? first->WeaponData->SubType : WeaponSubType::UNARMED;
    // Without a hero or a matching controller the animator keeps the one it has.
    if (const auto motions = hero ? hero->HeroData->GetOverrideController(type) : nullptr)
        Find<Animator>()->SetController(motions);
    const auto show = [this, first](const std::shared_ptr<Asset>& loaded) {
        if (heldWeapon == first)
            Put(loaded, shownWeapon, *hand);
    };
    if (first)
        first->WeaponData->modelReference.GetAsset(WhileAlive(*this, show));
}

void DressedHero::Put(const std::shared_ptr<Asset>& loaded, Ref<SceneObject>& shown, SceneObject& place)
{
    const auto model = std::dynamic_pointer_cast<Template>(loaded);
    // The cast gives null for a missing asset or one that is not a template; then nothing is
    // placed.
    if (!model)
        return;
    if (shown)
        shown->Destroy();
    shown = model->Instantiate(&place, [](SceneObject& object) {
        // Puts the model exactly at its place, whatever offset, turn or scale the template was
        // made with.
        object.SetLocal(Vec3(0), NoRotation, Vec3(1));
        // A weapon is only for show here, so its controller is switched off.
        if (auto* fighting = object.Find<WeaponController>())
            fighting->SetEnabled(false);
    });
}

} // namespace Tovak
