/*
 * Keeps a list of the avatars inside a group of trigger volumes and takes a share of full health
 * from them on demand. Enter and exit events of the child publishers add and remove entries. The
 * list can go stale between calls, so DoDamage first drops whoever is gone, dead or elsewhere and
 * then hurts the rest once each.
 */
#include "game/multiplayer/arena/NetworkDeathZone.h"

#include "engine/net/NetworkObject.h"
#include "engine/physics/Collider.h"
#include "game/campaign/units/PhysicsEventsPublisher.h"
#include "game/multiplayer/avatar/body/NetworkPlayerAttackable.h"

#include <algorithm>
#include <cmath>

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<NetworkDeathZone> registration("NetworkDeathZone");

constexpr uint8_t NobodysTeam = 255;

NetworkPlayerAttackable* LivingAvatar(const Collider& collider)
{
    auto* avatar = collider.Find<NetworkPlayerAttackable>();
    return avatar && avatar->IsSpawned() && !avatar->IsDead() ? avatar : nullptr;
}

} // namespace

// Whoever stands in it as it is switched on has entered before the first OnStart.
void NetworkDeathZone::OnCreated()
{
    for (PhysicsEventsPublisher* publisher : Object().FindAllInChildren<PhysicsEventsPublisher>()) {
        publisher->OnTriggerEnterEvent.Add(this, [this](Collider& other) { OnEntered(other); });
        publisher->OnTriggerExitEvent.Add(this, [this](Collider& other) { OnLeft(other); });
        for (Collider* volume : publisher->Object().FindAll<Collider>())
            volumes.emplace_back(volume);
    }
}

void NetworkDeathZone::OnEntered(Collider& other)
{
    if (auto* avatar = LivingAvatar(other))
        playerAttackables.emplace_back(avatar);
}

void NetworkDeathZone::OnLeft(Collider& other)
{
    // Empty for an avatar that has died by now; his entry stays until DoDamage drops it.
    const Ref<NetworkPlayerAttackable> avatar(LivingAvatar(other));
    const auto found = std::find(playerAttackables.begin(), playerAttackables.end(), avatar);
    // Takes out a single entry: whoever stands in two volumes has two, and must stay listed when
    // he leaves one.
    if (avatar && found != playerAttackables.end())
        playerAttackables.erase(found);
}

// Avatars that were moved while they were switched off have never left.
bool NetworkDeathZone::Holds(const NetworkPlayerAttackable& avatar) const
{
    const auto* body = avatar.Find<Collider>();
    return std::any_of(volumes.begin(), volumes.end(), [body](const Ref<Collider>& volume) {
        return volume && body && volume->GetShape().Overlaps(body->GetShape());
    });
}

void NetworkDeathZone::DoDamage(float dmgPerc)
{
    if (!IsActiveAndEnabled())
        return;
    std::erase_if(playerAttackables, [this](const Ref<NetworkPlayerAttackable>& avatar) {
        return !avatar || !avatar->IsSpawned() || avatar->IsDead() || !Holds(*avatar);
    });
    // A copy, so the loop's iterators stay valid should the damage change the list.
    auto inside = playerAttackables;
    std::reverse(inside.begin(), inside.end());
    for (auto avatar = inside.begin(); avatar != inside.end(); ++avatar) {
        // Looks for the same avatar earlier in the list: of A, B, A the last is found at the front
        // and skipped.
        if (!*avatar || std::find(inside.begin(), avatar, *avatar) != avatar)
            continue; // between two volumes it doesn't hurt twice
        // Rounded up below, so 0.05 of 130 is 6.5 and takes 7.
        const float damage = static_cast<float>((*avatar)->CurrentMaxHitPoints()) * dmgPerc;
        (*avatar)->TakeDamage(static_cast<int>(std::ceil(damage)), Vec3(0), WeaponSubType::NONE, NobodysTeam,
                              -1, false);
    }
}

} // namespace Tovak
