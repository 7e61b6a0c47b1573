/*
 * Decides for an automatic player where to walk, when to strike and which weapon to hold. Think
 * heads for the nearest living enemy, stops within reach and strikes at intervals. At a slower
 * pace it also picks a weapon and checks whether he is stuck, in which case he walks sideways for
 * a while.
 */
#include "game/multiplayer/autoplay/FightingWay.h"

#include "engine/net/NetworkObject.h"
#include "engine/scene/World.h"
#include "game/combat/IAttackable.h"
#include "game/items/inventory/EquipedWeaponSlot.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/weapons/LiveWeaponRecord.h"
#include "game/multiplayer/avatar/body/NetworkInputPropagator.h"
#include "game/multiplayer/session/MultiplayerManager.h"

using namespace Engine;

namespace Tovak {

namespace {
constexpr float StrikeEvery = 0.3f, LookEvery = 0.5f, Detour = 0.8f; // seconds
constexpr float Stuck = 0.3f;                                        // metres since the last look
constexpr float Near = 0.8f;                                         // of the weapon's range
} // namespace

void FightingWay::Think(float seconds)
{
    // Cleared first, so that the early returns below leave him standing without a strike.
    strikes = false;
    walk = Vec3(0);
    const MultiplayerManager* match = MultiplayerManager::Instance();
    avatar = match ? match->OwnAvatar() : nullptr;
    if (!avatar || avatar->Find<IAttackable>()->IsDead())
        return;
    untilStrike -= seconds;
    untilLook -= seconds;
    onDetour -= seconds;

    const Vec3 way = NearestEnemy(), here = avatar->GetTransform().Position();
    if (way == Vec3(0))
        return;
    target = here + way;
    // With a range of 10, 8 metres are near enough; a range of 1 would give 0.8 and is raised to
    // 1.
    const bool isNear =
        Length(way) < std::max(1.0f, avatar->Find<Inventory>()->GetCurrentWeaponRange() * Near);
    if (isNear && untilStrike <= 0) {
        strikes = true;
        untilStrike = StrikeEvery;
    }
    if (untilLook <= 0) {
        untilLook = LookEvery;
        TakeWeapon();
        // Hardly moved since the last look although the enemy is still out of reach, so something
        // is in the way.
        if (!isNear && Distance(here, placeBefore) < Stuck) {
            const float side = World::Get().GetRandom().Unit() < 0.5f ? 1.0f : -1.0f;
            // At right angles to the way: (3, 0, 4) gives (4, 0, -3), or (-4, 0, 3) for the other
            // side.
            detour = Vec3(way.z, 0, -way.x) * side;
            onDetour = Detour;
        }
        placeBefore = here;
    }
    // A detour runs its full time, even if the enemy comes near meanwhile.
    walk = onDetour > 0 ? Normalized(detour) : isNear ? Vec3(0) : Normalized(way);
}

Vec3 FightingWay::NearestEnemy() const
{
    const uint8_t team = avatar->Find<IAttackable>()->Team();
    Vec3 nearest(0);
    for (const auto& [player, other] : MultiplayerManager::Instance()->PlayerObjects) {
        const IAttackable* enemy = other ? other->Find<IAttackable>() : nullptr;
        if (!enemy || enemy->IsDead() || enemy->Team() == team)
            continue;
        Vec3 way = other->GetTransform().Position() - avatar->GetTransform().Position();
        // Distances count on the ground only, whatever the difference in height.
        way.y = 0;
        if (nearest == Vec3(0) || Length(way) < Length(nearest))
            nearest = way;
    }
    return nearest;
}

// The first that still shoots; his fists otherwise.
void FightingWay::TakeWeapon() const
{
    const auto& inventory = *avatar->Find<Inventory>();
    const auto& slots = inventory.EquipedWeaponSlots();
    // Slot 0 is the fallback, so the search starts at 1 and ends with the first usable weapon.
    int best = 0;
    for (int i = 1; i < static_cast<int>(slots.size()) && best == 0; ++i)
        if (const auto* record = slots[static_cast<size_t>(i)]->Record(); record && record->CanBeUsed())
            best = i;
    auto* input = NetworkInputPropagator::Instance();
    // Pressed only when another weapon is in hand; the test for no slots has to precede the index.
    if (input && !slots.empty() && inventory.ActiveWeapon() != slots[static_cast<size_t>(best)]->Record())
        input->OnWeaponButton(best);
}

} // namespace Tovak
