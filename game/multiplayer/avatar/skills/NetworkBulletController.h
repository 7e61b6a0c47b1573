#pragma once

#include "engine/net/RemoteCall.h"
#include "game/combat/projectiles/IBulletController.h"

namespace Tovak {

// A bullet that is an object of its own in a match. The server moves it, and the first collider that it meets
// ends its flight. How it looks and how fast it is says the campaign's bullet, which its template is made
// from.
class NetworkBulletController : public Engine::NetworkBehaviour, public IBulletController
{
public:
    // In the order of their life
    void OnCreated() override;
    void OnEnabled() override;
    void OnSpawned() override;
    void OnTick() override;
    void OnTriggerEnter(Engine::Collider& other) override;
    void OnDisabled() override;

    Engine::SceneObject& Transform() override { return Object(); }
    void Init(std::function<void(ISpawnable&)> Release) override { ReleaseToPool = std::move(Release); }
    void Clear() override;
    void OnRelease() override { Object().SetActive(false); }
    void OnRequested() override { Object().SetActive(true); }

    void Setup(WeaponSubType weaponSubType, float normalRange, Engine::SceneObject& owner,
               Engine::LayerMask colliderLayerMask) override;
    void Fire(Engine::Vec3 direction, Engine::Vec3 startPoint, float addedRangePerc,
              WeaponController::OnHit OnHitTarget) override;
    const std::shared_ptr<Engine::Template>& MuzzleParticlesPrefab() const override;

protected:
    bool Move(); // on the server; false at the end of its range
    virtual void OnMet(Engine::Collider& other);
    void EndFlight();
    Engine::Routine OnHitRoutine();
    void Release();

    BulletFlight flight;
    BulletLooks looks;
    Engine::Ref<Engine::SceneObject> owner;
    WeaponController::OnHit OnHitTarget;
    float extendedRangeMultiplier = 1, extendedRangeDamageMultiplier = 1;
    Engine::Vec3 direction{0};
    float range = 0, newRange = 0, distance = 0; // metres: without the bonus, with it, flown
    bool hitTarget = false;                      // its flight is over
    bool extendedDistance = false;               // it is beyond newRange

private:
    void SetActiveState(bool active);
    Engine::RemoteCall<bool> RPC_SetActiveState{this, Engine::Caller::StateAuthority,
                                                &NetworkBulletController::SetActiveState};

    float hitEffectsDuration = 0; // seconds
    std::function<void(ISpawnable&)> ReleaseToPool;
};

} // namespace Tovak
