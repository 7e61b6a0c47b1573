#pragma once

#include "game/combat/projectiles/IBulletController.h"

namespace Engine {
class AudioSource;
class Particles;
} // namespace Engine

namespace Tovak {

class RocketTargetIndicator;

// Flies in a high arc to a marked point, and explodes there or at whatever it touches before.
class GangsterRocketController : public Engine::Component, public IBulletController
{
public:
    Engine::SceneObject& Transform() override { return Object(); }
    void Init(std::function<void(ISpawnable&)> Release) override;
    void Clear() override { Object().Destroy(); }
    void OnRelease() override { Object().SetActive(false); }
    void OnRequested() override { Object().SetActive(true); }

    void SetTargets(Engine::LayerMask mask) { layerMask = mask; }
    // `range` is that of its blast. The sign goes with the explosion.
    void Fire(Engine::Vec3 endPoint, Engine::Vec3 startPoint, float range,
              WeaponController::OnHit OnAttackHit, RocketTargetIndicator* targetIndicator);

    const std::shared_ptr<Engine::Template>& MuzzleParticlesPrefab() const override
    {
        return muzzleParticles;
    }
    // Its launcher aims at points, not in directions.
    void Setup(WeaponSubType, float, Engine::SceneObject&, Engine::LayerMask) override {}
    void Fire(Engine::Vec3, Engine::Vec3, float, WeaponController::OnHit) override {}

    void OnTriggerEnter(Engine::Collider& other) override;
    void Describe(Engine::Fields& fields) override;

private:
    Engine::Routine Fly(Engine::Vec3 endPoint, Engine::Vec3 startPoint);
    void Explode();
    Engine::Routine CollisionEffectsRoutine();

    float speed = 9;          // over the ground, metres per second
    float maxHeightReach = 9; // of the point that its way bends towards, above the start
    Engine::Ref<Engine::Particles> explosionParticles, trailParticles;
    Engine::Ref<Engine::SceneObject> mesh;
    std::shared_ptr<Engine::Template> muzzleParticles;

    Engine::Vec3 originalScale{1};
    float explosionDuration = 0; // seconds
    float range = 0;
    WeaponController::OnHit OnAttackHit;
    Engine::Ref<Engine::AudioSource> audioSource;
    bool hitTarget = true; // until it is fired
    Engine::LayerMask layerMask = 0;
    std::function<void(ISpawnable&)> ReleaseToPool;
    Engine::Ref<RocketTargetIndicator> targetIndicator;
};

} // namespace Tovak
