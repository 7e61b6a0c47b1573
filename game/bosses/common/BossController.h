#pragma once

#include "engine/math/Math.h"
#include "engine/scene/Component.h"
#include "game/bosses/common/BossType.h"
#include "game/bosses/common/IBossController.h"
#include "game/campaign/enemies/EnemyStateType.h"
#include "game/core/ISubscriber.h"
#include "game/core/events/CombatEvents.h"
#include "game/core/events/MapEvents.h"
#include "game/core/pools/ISpawnable.h"

namespace Engine {
class Animator;
class FeedbackSequence;
} // namespace Engine

namespace Tovak {

class BossAttackController;
class BossAttackable;
class CoroutinesHandler;
class IAttackable;
class IEffectsManager;

// What boss states share beside the enemies' keys.
namespace BossKeys {

inline constexpr const char* DelayBetweenGetHit = "delayBetweenGetHit"; // float, seconds
inline constexpr const char* HitTimerOn = "HitTimerOn";                 // bool: hits don't stop him now
inline constexpr const char* IsSpecialAttack = "IsSpecialAttack";       // bool
inline constexpr const char* WalkDuration =
    "WalkDuration"; // float, seconds until he thinks of a special attack

} // namespace BossKeys

// A boss's mind. Each boss fills its machine with states of his own; play starts it.
class BossController : public Engine::Component,
                       public IBossController,
                       public ISpawnable,
                       public ISubscriber<OnMapStarPlayEventArgs>,
                       public ISubscriber<OnDazuDeathEventArgs>
{
public:
    static constexpr const char* GET_HIT = "GetHit"; // animator trigger

    BossController();
    ~BossController() override;

    void OnCreated() override;
    void OnStart() override;
    void OnUpdate() override;
    void OnDestroyed() override;
    void Describe(Engine::Fields& fields) override;

    Engine::SceneObject& Transform() override { return Object(); }
    void Init(std::function<void(ISpawnable&)>) override {} // he is never used again
    void Clear() override { Object().Destroy(); }
    void OnRelease() override {}
    void OnRequested() override { UpdateEnemyDifficultyValues(); }
    void OnSpawn() override;

    void Handler(const void* sender, const OnMapStarPlayEventArgs& e) override;
    void Handler(const void* sender, const OnDazuDeathEventArgs& e) override;

    Tovak::BossType BossType() const { return bossType; }

    // For his states
    EnemyStateMachine& Machine() { return *stateMachine; }
    BossAttackController& Attacks() const { return *attackController; }
    BossAttackable& Health() const { return *attackable; }
    Engine::Animator& Figure() const { return *animator; }
    int MaxNormalAttacks() const { return maxNormalAttacks; }
    float MaxWalkDistance() const { return maxWalkDistance; }
    float TurretDetectionDistance() const { return turretDetectionDistance; }

protected:
    // Override it to write what your states need on the blackboard, and to Init the machine with them.
    virtual void InitStateMachine();
    // Everybody has it.
    std::shared_ptr<IState> MakeDeathState();

    Tovak::BossType bossType = BossType::ANY;
    EnemyStateType initialState = EnemyStateType::WALK_IN_RANGE;
    float deathDelay = 3; // seconds until the level is won
    Engine::Vec2 afterAttackIdleDurationRange{1, 2};
    float delayBetweenGetHitReactions = 4;
    float spawnYOffset = 0; // a height in the world
    float turretDetectionDistance = 8, dazuDetectionDistance = 8;
    Engine::Ref<Engine::FeedbackSequence> OnSpawnFeedbacks;
    int maxNormalAttacks = 2;   // in a row
    float maxWalkDistance = 10; // he runs when it is further
    bool resetAnimatorOnWin = false;

    std::unique_ptr<EnemyStateMachine> stateMachine;
    Engine::Ref<BossAttackController> attackController;
    Engine::Ref<BossAttackable> attackable;
    Engine::Ref<CoroutinesHandler> coroutinesHandler;
    Engine::Ref<Engine::Animator> animator;
    Engine::Ref<IEffectsManager> effectsManager;
    bool isActive = false;

private:
    void UpdateEnemyDifficultyValues();
    void OnHitHandler(const void* sender, const OnHitEventArgs& e);
    void OnDeathHandler();
};

} // namespace Tovak
