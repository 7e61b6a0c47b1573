#pragma once

#include "engine/net/Networked.h"
#include "engine/net/Past.h"
#include "engine/net/Pose.h"
#include "engine/net/RolledBack.h"
#include "engine/scene/Random.h"
#include "game/combat/projectiles/GrenadeTraits.h"
#include "game/combat/projectiles/IBulletController.h"

namespace Tovak {

enum class GrenadeState : uint32_t
{
    FLY,
    BOUNCE,
    EXPLODE,
    NONE
};

// A thrown grenade. Where it is follows on every peer from its throw and the tick, so that its flight costs
// no traffic; the server and the thrower's phone run its fuse. Its template is made from the campaign's,
// whose switched-off GrenadeController says how it flies, looks and sounds.
class NetworkGrenadeController : public Engine::NetworkBehaviour,
                                 public IBulletController,
                                 protected GrenadeTraits
{
public:
    // In the order of their life
    void OnCreated() override;
    void OnSpawned() override;
    void OnTick() override;
    void OnRender() override;
    void OnPredictionFailed() override;
    void OnDespawned() override;
    void Describe(Engine::Fields& fields) override;

    Engine::SceneObject& Transform() override { return Object(); }
    void Init(std::function<void(ISpawnable&)>) override {}
    void Clear() override {}
    void OnRelease() override {}
    void OnRequested() override {}

    void Setup(WeaponSubType weaponSubType, float range, Engine::SceneObject& owner,
               Engine::LayerMask collideLayerMask) override;
    void Fire(Engine::Vec3 direction, Engine::Vec3 startPoint, float addedRangePerc,
              WeaponController::OnHit OnAttackHit) override;
    const std::shared_ptr<Engine::Template>& MuzzleParticlesPrefab() const override { return noMuzzle; }

    GrenadeState State() const { return state; }
    float Range() const { return range.Get(); }

protected:
    virtual void Explode(); // once, where it is reckoned
    float Draw(Engine::Vec2 bounds);

    WeaponController::OnHit OnAttackHit;
    Engine::Ref<Engine::SceneObject> owner;
    WeaponSubType weaponSubType = WeaponSubType::UNARMED;

private:
    Engine::Networked<Engine::PackedDirection> direction{this, "direction"};
    Engine::Networked<GrenadeState> state{this, "state"};
    Engine::Networked<Engine::Millimetres> startPosition{this, "startPosition"};
    Engine::Networked<bool> indicatorIsActive{this, "indicatorIsActive"};
    // Whether it has come to the end of its flight and of its roll: 0 or 1.
    Engine::Networked<Engine::Thousandths> netT1{this, "netT1"}, netT2{this, "netT2"};
    Engine::Networked<int32_t> fireTick{this, "fireTick"};
    Engine::Networked<Engine::TickTimer> timer{this, "timer"};   // the fuse
    Engine::Networked<Engine::Thousandths> range{this, "range"}; // metres of the flight
    // Seeded with the tick of the throw: the phone draws what the server draws.
    Engine::RolledBack<Engine::Random> rng{this, Engine::Random()};

    void Move();
    void PutAt(float way, float height);

    static const std::shared_ptr<Engine::Template> noMuzzle;
    Engine::Ref<Engine::AudioSource> audioSource; // heard while it flies
    Engine::Ref<Engine::SceneObject> explosionIndicator;
    float externalRange = 0;
    Engine::LayerMask collideLayerMask = 0;
    std::vector<Engine::PastHit> hitsBuffer;
    bool isExploding = false, isShownExploding = false;
    Engine::TickTimer explosionTimer;
    Engine::Vec3 spin{0}; // degrees per second
};

} // namespace Tovak
