#pragma once

#include "game/combat/projectiles/GrenadeTraits.h"
#include "game/combat/projectiles/IBulletController.h"

namespace Tovak {

// Flies in an arc to where it lands, may roll on while its fuse burns, and explodes.
class GrenadeController : public Engine::Component, public IBulletController, public GrenadeTraits
{
public:
    void OnCreated() override;
    void Describe(Engine::Fields& fields) override;

    Engine::SceneObject& Transform() override { return Object(); }
    void Init(std::function<void(ISpawnable&)> Release) override;
    void Clear() override;
    void OnRelease() override;
    void OnRequested() override;

    void Setup(WeaponSubType weaponSubType, float range, Engine::SceneObject& owner,
               Engine::LayerMask collideLayerMask) override;
    // Starts where it stands: neither the start point nor a range bonus counts.
    void Fire(Engine::Vec3 direction, Engine::Vec3 startPoint, float addedRangePerc,
              WeaponController::OnHit OnAttackHit) override;
    const std::shared_ptr<Engine::Template>& MuzzleParticlesPrefab() const override { return noMuzzle; }

protected:
    virtual void Explode();
    Engine::Routine ExplosionEffects();

    // Over the way: progress 0 to 1, of the highest speeds.
    Engine::Curve flyHorizontalMovementCurve, rollMovementCurve;
    bool hasTimer = false; // its fuse burns from the landing on; else it explodes as it lands
    Engine::Vec3 originalScale{1};

    Engine::Ref<Engine::AudioSource> audioSource; // heard while it flies
    std::function<void(ISpawnable&)> ReleaseToPool;
    WeaponController::OnHit OnAttackHit;
    Engine::Ref<Engine::SceneObject> explosionIndicator;
    WeaponSubType weaponSubType = WeaponSubType::UNARMED;
    Engine::Ref<Engine::SceneObject> owner;
    float externalRange = 0;
    float time = 0; // this throw's fuse
    Engine::LayerMask collideLayerMask = 0;

private:
    Engine::Routine Fly(Engine::Vec3 direction, float distance);
    static const std::shared_ptr<Engine::Template> noMuzzle;
};

} // namespace Tovak
