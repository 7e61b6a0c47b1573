#pragma once

#include "engine/scene/Component.h"
#include "game/combat/projectiles/IBulletController.h"
#include "game/multiplayer/avatar/weapons/ProjectileContext.h"

namespace Tovak {

// What a gun of a match shoots, in two roles. One copy for each gun is never shown and reckons all of its
// shots, of which it keeps nothing. The others are what is seen of one shot each. How they look and fly is
// up to the campaign's bullet of the same gun.
class Projectile : public Engine::Component
{
public:
    bool IsFinished = false, IsDiscarded = false, IsImpact = false;

    virtual bool NeedsInterpolationData() const { return false; }

    // Reckoning
    virtual void TakeFlight(const BulletFlight& flight) = 0;
    virtual ProjectileData GetFireData(const Engine::Runner& runner, Engine::Vec3 firePosition,
                                       Engine::Vec3 fireDirection) = 0;
    virtual void OnFixedUpdate(ProjectileContext& context, ProjectileData& data) = 0;

    // Showing
    void Wear(const Engine::Template& bullet); // before it is created
    virtual void Setup(std::function<void(Projectile&)> Release) { ReleaseToPool = std::move(Release); }
    void Activate(ProjectileContext& context, const ProjectileData& data);
    void Deactivate(ProjectileContext& context); // it is over: with what an impact lets see and hear
    void Discard();                              // it never was
    virtual void OnRender(ProjectileContext&, const ProjectileData&) {}

    void OnCreated() override;
    void Describe(Engine::Fields& fields) override;

protected:
    virtual void OnActivated(ProjectileContext& context, const ProjectileData& data);
    virtual void OnDeactivated(ProjectileContext& context);
    virtual void OnDiscarded();
    virtual Engine::Routine OnImpactRoutine() = 0;
    void Release();

    Engine::Ref<Engine::Particles> trailParticles, hitParticles;
    Engine::Ref<Engine::AudioSource> audioSource;
    Engine::Ref<Engine::SceneObject> meshRenderer; // the visible part, a child
    float hitEffectsDuration = 0;                  // seconds
    float cameraImpulseIntensity = 0;
    std::function<void(Projectile&)> ReleaseToPool;
    bool isPlayingImpact = false;
};

} // namespace Tovak
