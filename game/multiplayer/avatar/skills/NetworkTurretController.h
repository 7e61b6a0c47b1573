#pragma once

#include "engine/net/NetworkedArray.h"
#include "engine/net/Past.h"
#include "engine/net/Pose.h"
#include "game/combat/turret/ISkillSpawnable.h"
#include "game/core/IActivatable.h"
#include "game/core/IResetable.h"

#include <optional>

namespace Engine {
class Collider;
class FeedbackSequence;
} // namespace Engine

namespace Tovak {

class IAttackable;
class Inventory;
class SpawnSkillData;
class WeaponData;

// A gun that a skill places in a match. The server looks for its targets and shoots; everybody sees its
// states in their order. Between two uses it waits off the map.
class NetworkTurretController : public Engine::NetworkBehaviour,
                                public ISkillSpawnable,
                                public IActivatable,
                                public IResetable
{
public:
    enum class TurretState : uint8_t
    {
        NONE,
        SPAWN,
        NORMAL,
        DESPAWN,
        DEATH,
        SHOOT
    };

    // In the order of its life
    void OnCreated() override;
    void OnSpawned() override;
    int TickOrder() const override;
    void OnTick() override;
    void OnRender() override;
    void OnDespawned() override;
    void Describe(Engine::Fields& fields) override;

    void Setup(std::shared_ptr<SpawnSkillData> skillData, Engine::SceneObject& owner, int level,
               uint8_t team) override;                       // on the server
    void Init(Engine::Vec3 position, Engine::Quat rotation); // likewise: each use of the skill
    void Activate(bool active) override;
    void _Reset() override;
    TurretState State() const; // the latest

    Engine::SceneObject& Transform() override { return Object(); }
    void Init(std::function<void(ISpawnable&)>) override {}
    void Clear() override { Activate(false); }
    void OnRelease() override {}
    void OnRequested() override {}

private:
    Engine::Networked<Engine::Millimetres> position{this, "position"};
    Engine::Networked<Engine::PackedDirection> rotation{this, "rotation"}; // where its head looks
    Engine::NetworkedArray<TurretState, 5> statesBuffer{this, "statesBuffer"};
    Engine::Networked<uint16_t> lastStateIndex{this, "lastStateIndex"}; // how many there were

    void EquipGun(int level, std::shared_ptr<SpawnSkillData> skillData);
    void SetState(TurretState state);
    void MoveOffmap(bool setNetPosition);

    // The server's part
    void TurnAndShoot();
    bool IsTargetValid(const IAttackable* target) const;
    void FindTarget();
    void Shoot();
    void DoDamageTurret(IAttackable& target, std::optional<Engine::Vec3> direction, float multiplier);
    void OnDeathHandler();
    void OnRoundFinished(uint8_t winTeam);
    void OnGameFinished();

    void Show(TurretState state);
    Engine::Routine Appear();

    Engine::Ref<Engine::SceneObject> turretHeadTransform;
    float rotationSpeed = 60;    // degrees a second while idle; the share of the turn to a target a second
    float updateTargetsTime = 1; // seconds
    float targetDetectingDistance = 10;
    Engine::LayerMask targetMask = 0;     // whom it looks for
    Engine::LayerMask allTargetsMask = 0; // what can be in its way
    float maxShootAngle = 10;             // degrees
    bool fixToValidTarget = true;
    std::shared_ptr<WeaponData> turretWeaponData;
    Engine::Ref<Engine::FeedbackSequence> onSpawnFeedback, onDeathFeedback, onPopOffFeedback;
    float destroyDuration = 0; // seconds

    uint16_t stateProcessedIndex = 0;
    TurretState shownState = TurretState::NONE;
    bool isActive = true; // as its template is
    Engine::Ref<IAttackable> attackable, currentTarget;
    Engine::Ref<Inventory> inventory;
    Engine::Ref<Engine::Collider> turretCollider;
    float lifetime = 0; // seconds
    Engine::TickTimer updateTargetTimer, lifeTimeTimer, spawnTimer, despawnTimer, destroyTimer;
    Engine::PlayerRef ownerPlayerRef;
    bool nextIsDespawn = false;
    mutable std::vector<Engine::PastHit> hits;
};

} // namespace Tovak
