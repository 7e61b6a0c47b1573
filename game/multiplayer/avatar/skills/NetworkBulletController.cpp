/*
 * Flies a bullet on the state authority and ends it at the first collider or at the end of its
 * range. Setup stores shooter, range and multipliers, and Fire turns them into the range of this
 * shot, so it must come second. From then on OnTick moves the bullet until OnTriggerEnter hands a
 * collider to OnMet, which reports the hit on the authority and starts the effects on the peer
 * where it runs. hitTarget links the two paths: once set, the bullet neither moves nor hits again
 * until OnEnabled clears it for its next use.
 */
#include "game/multiplayer/avatar/skills/NetworkBulletController.h"

#include "engine/audio/AudioSource.h"
#include "engine/audio/Sound.h"
#include "engine/log/Log.h"
#include "engine/net/Runner.h"
#include "engine/physics/Collider.h"
#include "engine/visual/Particles.h"
#include "game/combat/IAttackable.h"
#include "game/combat/projectiles/BulletController.h"
#include "game/core/ServiceProvider.h"
#include "game/items/IItemsService.h"
#include "game/items/data/RangedWeaponsExtendedDamageDB.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<NetworkBulletController> registration("NetworkBulletController");

} // namespace

void NetworkBulletController::OnCreated()
{
    if (const auto* campaigns = Find<BulletController>()) {
        flight = campaigns->Flight();
        looks = campaigns->Looks();
    }
}

const std::shared_ptr<Template>& NetworkBulletController::MuzzleParticlesPrefab() const
{
    // The method returns a reference, so the empty pointer has to outlive the call.
    static const std::shared_ptr<Template> none;
    const auto* campaigns = Find<BulletController>();
    return campaigns ? campaigns->MuzzleParticlesPrefab() : none;
}

void NetworkBulletController::OnEnabled()
{
    if (HasStateAuthority()) {
        Log::Info("ON ENABLE SATTE AUTHORITY");
        RPC_SetActiveState(true);
    }
    hitTarget = false;
    if (looks.meshRenderer)
        looks.meshRenderer->SetActive(true);
    if (looks.hitParticles)
        looks.hitParticles->Stop();
    if (looks.trailParticles)
        looks.trailParticles->Restart();
}

void NetworkBulletController::OnSpawned()
{
    // The sound sets how long the bullet stays after a hit, the particles only if there is no
    // clip. With neither it stays for 0 seconds.
    if (looks.audioSource && looks.audioSource->Clip())
        hitEffectsDuration = static_cast<float>(looks.audioSource->Clip()->Seconds());
    else if (looks.hitParticles)
        hitEffectsDuration = looks.hitParticles->TotalDuration();
}

void NetworkBulletController::OnDisabled()
{
    if (HasStateAuthority() && GetRunner().IsRunning()) {
        Log::Info("ON DISABLE STATE AUTHORITY");
        RPC_SetActiveState(false);
    }
}

void NetworkBulletController::SetActiveState(bool active)
{
    Log::Info(std::string("Bullet enable RPC send ") + (active ? "True" : "False"));
    Object().SetActive(active);
}

void NetworkBulletController::Setup(WeaponSubType subType, float normalRange, SceneObject& shooter, LayerMask)
{
    owner = shooter;
    range = normalRange;
    Service<IItemsService>().RangedWeaponsExtendedDamageDB().GetMultipliers(subType, extendedRangeMultiplier,
                                                                            extendedRangeDamageMultiplier);
}

void NetworkBulletController::Fire(Vec3 way, Vec3 startPoint, float addedRangePerc,
                                   WeaponController::OnHit hit)
{
    GetTransform().SetPosition(startPoint);
    Object().SetActive(true);
    GetTransform().LookAt(startPoint + 5.0f * way);
    OnHitTarget = std::move(hit);
    direction = way;
    distance = 0;
    extendedDistance = false;
    // The bonus is a fraction, not a percentage: a range of 10 with 0.2 gives 12.
    newRange = range + range * addedRangePerc;
}

bool NetworkBulletController::Move()
{
    const float step = flight.speed * SecondsPerTick;
    distance += step;
    GetTransform().SetPosition(GetTransform().Position() + direction * step);
    // With a newRange of 12 and an extendedRangeMultiplier of 1.5 it flies on to 18. From 12 on a
    // hit counts with extendedRangeDamageMultiplier.
    extendedDistance |= distance >= newRange;
    return distance <= newRange * extendedRangeMultiplier;
}

void NetworkBulletController::OnTick()
{
    if (HasStateAuthority() && !hitTarget && !Move())
        Release();
}

void NetworkBulletController::OnTriggerEnter(Collider& other)
{
    if (IsSpawned() && !hitTarget && owner != &other.Object())
        OnMet(other);
}

void NetworkBulletController::OnMet(Collider& other)
{
    EndFlight();
    auto* target = HasStateAuthority() ? other.Find<IAttackable>() : nullptr;
    // A dead target still stops the bullet, but takes no hit.
    if (target && !target->IsDead() && OnHitTarget)
        OnHitTarget(*target, Normalized(GetTransform().Forward()),
                    extendedDistance ? extendedRangeDamageMultiplier : 1);
    StartRoutine(OnHitRoutine());
}

void NetworkBulletController::EndFlight()
{
    hitTarget = true;
    if (looks.trailParticles)
        looks.trailParticles->Stop();
}

Routine NetworkBulletController::OnHitRoutine()
{
    Log::Info("ON HIT TARGET BULLET");
    if (looks.meshRenderer)
        looks.meshRenderer->SetActive(false);
    if (looks.audioSource)
        looks.audioSource->Play();
    if (looks.hitParticles)
        looks.hitParticles->Restart();
    // The other peers are done once the effects run; only the authority waits them out and then
    // gives the bullet back.
    if (!HasStateAuthority())
        co_return;
    co_await Seconds(hitEffectsDuration);
    Release();
}

void NetworkBulletController::Release()
{
    // A bullet that was given no release callback through Init is despawned instead.
    if (ReleaseToPool)
        ReleaseToPool(*this);
    else
        Clear();
}

void NetworkBulletController::Clear()
{
    GetRunner().Despawn(&GetNetworkObject());
}

} // namespace Tovak
