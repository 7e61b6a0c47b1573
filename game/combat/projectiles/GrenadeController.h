#pragma once

#include "engine/animation/Curve.h"
#include "game/combat/projectiles/IBulletController.h"

#include <vector>

namespace Engine {
class AudioSource;
class FeedbackSequence;
class Particles;
} // namespace Engine

namespace Tovak {

// Flies in an arc to where it lands, may roll on while its fuse burns, and explodes.
class GrenadeController : public Engine::Component, public IBulletController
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

    // Curves run over the way: progress 0 to 1.
    float maxFlySpeed = 10, maxRollSpeed = 4; // metres per second, times the curve
    Engine::Curve flyVerticalMovementCurve, flyHorizontalMovementCurve;
    float maxRollDistance = 0;
    Engine::Curve rollMovementCurve, bounceCurve; // the latter gives the height above the world's ground
    bool hasTimer = false;                        // else it explodes as it lands
    float explosionRange = 2.5f;
    float grenadeTime = 0; // seconds from the landing on; 0 draws it from timeRange
    Engine::Vec2 timeRange{1, 2};
    Engine::Vec2 rangeRange{2, 4}; // how far it flies when its weapon has no range
    bool showIndicator = false;
    std::vector<Engine::Ref<Engine::Particles>> flyParticles;
    std::shared_ptr<Engine::Template> explosionIndicatorPrefab;
    float explosionIndicatorRadius = 1, explosionIndicatorYOffset = 0.05f;
    Engine::Ref<Engine::FeedbackSequence> onExplosionFeedbacks;
    float cameraImpulseIntensity = 1;
    Engine::Ref<Engine::AudioSource> explosionSound;
    Engine::Vec3 originalScale{1};
    Engine::Vec3 flyRotationMin{0}, flyRotationMax{0};        // degrees per second about its own axes
    Engine::Ref<Engine::SceneObject> representationTransform; // the visible part, a child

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
