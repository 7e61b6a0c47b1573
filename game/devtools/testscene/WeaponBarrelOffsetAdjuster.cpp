/*
 * Keeps a marker at the point that the active gun fires from, and turns a drag of the marker's
 * handle into a new barrel offset for that gun. The marker is made at creation and then looked
 * after by EditorUpdate, at each late update or when called directly. A newly drawn gun first has
 * the marker put on its barrel; only the steps after that read the handle. Without a suitable gun
 * the marker is parked far below.
 */
#include "game/devtools/testscene/WeaponBarrelOffsetAdjuster.h"

#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "game/combat/weapons/WeaponControllerRanged.h"
#include "game/devtools/testscene/WeaponBarrelHandle.h"
#include "game/items/data/WeaponData.h"
#include "game/items/inventory/PlayerInventory.h"
#include "game/items/owned/Weapon.h"
#include "game/items/weapons/LiveWeaponRecord.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<WeaponBarrelOffsetAdjuster> registration("WeaponBarrelOffsetAdjuster");

bool HasBarrel(WeaponSubType type)
{
    return type == WeaponSubType::PISTOL || type == WeaponSubType::RIFLE || type == WeaponSubType::SHOTGUN ||
           type == WeaponSubType::ROCKET;
}

// Degrees about the vertical.
float SignedAngle(Vec3 from, Vec3 to)
{
    // A vector of almost no length has no direction to measure, so the angle counts as 0.
    if (Length(from) * Length(to) < 1e-15f)
        return 0;
    const float angle = AngleBetween(from, to);
    // The sign comes from the vertical part of the cross product: from +Z to +X is 90, from +X to
    // +Z is -90.
    return glm::cross(from, to).y < 0 ? -angle : angle;
}

} // namespace

void WeaponBarrelOffsetAdjuster::Describe(Fields& f)
{
    f("adjusterPrefab", adjusterPrefab);
    f.Check(adjusterPrefab != nullptr, "adjusterPrefab", "the name of a template");
}

void WeaponBarrelOffsetAdjuster::OnCreated()
{
    playerInventory = FindInParents<PlayerInventory>();
    barrelTransform = adjusterPrefab->Instantiate();
    barrelTransform->Persist(); // as the hero does
    Park();
    handleComp = barrelTransform->Child(0).Find<WeaponBarrelHandle>();
    handleComp->adjuster = this;
    // Comes after Park, because Reset also stores the world position that Advance later measures
    // from.
    handleComp->Reset();
}

void WeaponBarrelOffsetAdjuster::OnDestroyed()
{
    // The marker was instantiated without a parent, so it has to be destroyed by hand.
    if (barrelTransform)
        barrelTransform->Destroy();
}

void WeaponBarrelOffsetAdjuster::Park()
{
    // Makes the next gun begin with a reset handle and not with a drag measured from the parked
    // place.
    first = false;
    barrelTransform->SetPosition({0, -1000, 0});
}

void WeaponBarrelOffsetAdjuster::EditorUpdate()
{
    const LiveWeaponRecord* const record = playerInventory->ActiveWeapon();
    const std::shared_ptr<WeaponData> weapon = record ? record->Weapon->WeaponData : nullptr;
    // Another weapon has its barrel elsewhere, so the marker must be placed anew before the handle
    // counts again.
    if (weapon != prevWeapon)
        first = false;
    prevWeapon = weapon;
    auto* const gun = weapon && HasBarrel(weapon->SubType)
                          ? dynamic_cast<WeaponControllerRanged*>(record->WeaponController())
                          : nullptr;
    if (!gun)
        return Park();
    if (first) {
        // The order matters: the drag is cut short, then made into an offset, and only then is the
        // barrel's position read, so that the marker lands where the gun now fires from.
        handleComp->Advance();
        UpdateOffset(*gun);
        barrelTransform->SetPosition(gun->GetWeaponBarrelPosition());
    } else {
        barrelTransform->SetPosition(gun->GetWeaponBarrelPosition());
        handleComp->Reset();
        first = true;
    }
}

// The reverse of what the gun does with its offset, so that its barrel goes where the handle is.
void WeaponBarrelOffsetAdjuster::UpdateOffset(WeaponControllerRanged& gun)
{
    if (!handleComp->IsDragged())
        return;
    const Vec3 barrel = playerInventory->GetBarrelTransform(prevWeapon->SubType)->Position();
    // The turn that brings the direction from hero to barrel onto Forward is applied to the way as
    // well. If the barrel already lies along Forward, the angle is 0 and the way stays as it is.
    const float angle = SignedAngle(barrel - playerInventory->GetTransform().Position(), Forward);
    // Measured from the weapon's barrel transform and not from the last step, as the offset is set
    // anew and not added to.
    const Vec3 way = handleComp->GetTransform().Position() - barrel;
    gun.SetBarrelOffset(FromEuler({0, angle, 0}) * way);
    // The drag is used up; left in place, it would count again in the next step.
    handleComp->GetTransform().SetLocalPosition(Vec3(0));
}

} // namespace Tovak
