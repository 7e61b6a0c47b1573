#include "game/combat/projectiles/BulletController.h"

#include "engine/audio/AudioSource.h"
#include "engine/audio/Sound.h"
#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/scene/World.h"
#include "engine/visual/Particles.h"
#include "game/combat/IAttackable.h"
#include "game/combat/weapons/PlayWhenAsked.h"
#include "game/core/ServiceProvider.h"
#include "game/core/audio/IAudioService.h"
#include "game/items/IItemsService.h"
#include "game/items/data/RangedWeaponsExtendedDamageDB.h"

namespace Tovak {

namespace {

const Engine::RegisterComponent<BulletController> registration("BulletController");

constexpr float PhysicsStep = 0.02f; // seconds

} // namespace

void BulletController::OnCreated()
{
    originalScale = GetTransform().LocalScale();
    PlayWhenAsked(Object());
}

void BulletController::Init(std::function<void(ISpawnable&)> release)
{
    ReleaseToPool = std::move(release);
    usePool = true;
}

void BulletController::Setup(WeaponSubType weaponSubType, float normalRange, Engine::SceneObject& shooter,
                             Engine::LayerMask collideLayerMask)
{
    owner = shooter;
    range = normalRange;
    layerMask = collideLayerMask;
    Service<IItemsService>().RangedWeaponsExtendedDamageDB().GetMultipliers(
        weaponSubType, extendedRangeMultiplier, extendedDamageMultiplier);
    if (!audioSource)
        audioSource = Find<Engine::AudioSource>();
    if (audioSource)
        audioSource->output = Service<IAudioService>().SfxMixerGroup();
    if (audioSource && audioSource->Clip())
        hitEffectsDuration = static_cast<float>(audioSource->Clip()->Seconds());
    else if (hitParticles)
        hitEffectsDuration = hitParticles->TotalDuration();
}

BulletLooks BulletController::Looks() const
{
    return {trailParticles.Get(), hitParticles.Get(),
            audioSource ? audioSource.Get() : Find<Engine::AudioSource>(), meshRenderer.Get()};
}

void BulletController::Fire(Engine::Vec3 direction, Engine::Vec3 startPoint, float addedRangePerc,
                            WeaponController::OnHit onHitTarget)
{
    ShowMesh(true);
    hitTarget = false;
    if (hitParticles)
        hitParticles->Stop();
    Object().SetParent(nullptr);
    GetTransform().SetLocalScale(originalScale);
    GetTransform().SetPosition(startPoint);
    Object().SetActive(true);
    OnHitTarget = std::move(onHitTarget);
    prevPosition = startPoint;
    GetTransform().LookAt(startPoint + 5.0f * direction);
    flight = StartRoutine(Fly(direction, startPoint, addedRangePerc));
}

Engine::Routine BulletController::Fly(Engine::Vec3 direction, Engine::Vec3, float addedRangePerc)
{
    if (trailParticles)
        trailParticles->Restart();
    float distance = 0;
    extendedDistance = false;
    const float newRange = range + range * addedRangePerc;
    while (distance <= newRange * extendedRangeMultiplier) {
        prevPosition = GetTransform().Position();
        if (hitTarget)
            co_return;
        const float step = speed * GetWorld().GetTime().Delta();
        distance += step;
        GetTransform().SetPosition(prevPosition + direction * step);
        extendedDistance = distance >= newRange;
        co_await Engine::NextFrame();
    }
    OnRangeEnd();
}

void BulletController::OnPhysicsStep()
{
    Engine::Collider* collider = nullptr;
    if (hitTarget || !CheckIfCollide(collider))
        return;
    flight.Stop();
    OnCollision(collider);
    if (!Object().IsActive()) // the hit ended the fight, and the bullet with it
        return;
    GetTransform().SetPosition(impact);
    PlayCollisionEffects();
    hitTarget = true;
}

bool BulletController::CheckIfCollide(Engine::Collider*& collider)
{
    const Engine::Quat rotation = GetTransform().Rotation();
    const Engine::Vec3 position = GetTransform().Position();
    const Engine::Vec3 forward = Engine::Normalized(rotation * Engine::Forward);
    const float moved = Engine::Distance(prevPosition, position);
    for (const Engine::Vec3 offset : raycastOffsets) {
        const Engine::Vec3 now = position + rotation * offset, before = prevPosition + rotation * offset;
        const Engine::Vec3 ahead = now + forward * raycastRange;
        Engine::RayHit hit = Engine::Physics::Linecast(before, before + forward * moved, layerMask);
        if (!hit)
            hit = Engine::Physics::Linecast(now, ahead, layerMask);
        impact = hit.point - rotation * offset;
        if (!hit) { // a cast misses what it starts in
            hit = Engine::Physics::Linecast(ahead, now, layerMask);
            impact = position;
        }
        if (!hit || owner == &hit.collider->Object())
            continue;
        collider = hit.collider;
        return true;
    }
    return false;
}

void BulletController::OnCollision(Engine::Collider* collider)
{
    if (!collider || hitTarget)
        return;
    auto* target = collider->Find<IAttackable>();
    if (target && !target->IsDead() && OnHitTarget)
        OnHitTarget(*target, Engine::Normalized(GetTransform().Forward()),
                    extendedDistance ? extendedDamageMultiplier : 1);
}

void BulletController::PlayCollisionEffects()
{
    if (hitTarget)
        return;
    flight.Stop();
    ShowMesh(false);
    if (trailParticles) {
        trailParticles->Stop();
        trailParticles->Clear();
    }
    StartRoutine(OnHitRoutine());
}

Engine::Routine BulletController::OnHitRoutine()
{
    ShowMesh(false);
    if (audioSource)
        audioSource->Play();
    if (hitParticles)
        hitParticles->Restart();
    co_await Engine::Seconds(hitEffectsDuration);
    Release();
}

void BulletController::OnRangeEnd()
{
    hitTarget = true;
    Release();
}

void BulletController::ShowMesh(bool shown)
{
    if (meshRenderer)
        meshRenderer->SetActive(shown);
}

void BulletController::Release()
{
    if (usePool)
        ReleaseToPool(*this);
    else
        Object().Destroy();
}

void BulletController::Describe(Engine::Fields& f)
{
    f("speed", speed)("trailParticles", trailParticles)("hitParticles", hitParticles);
    f("MuzzleParticlesPrefab", muzzleParticlesPrefab)("raycastRange", raycastRange);
    f("raycastOffsets", raycastOffsets)("meshRenderer", meshRenderer)("audioSource", audioSource);
    f("hitEffectsDuration", hitEffectsDuration);
    f.Check(!raycastOffsets.empty(), "raycastOffsets", "at least one probe, or it never hits");
    f.Check(raycastRange >= speed * PhysicsStep, "raycastRange",
            "no less than the way of one physics step, speed * 0.02");
}

} // namespace Tovak
