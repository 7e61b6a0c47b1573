/*
 * Adds a teleport and two kinds of balloon attack to the attack flow of BossAttackController. The
 * base's Attack picks one of the three routines overridden here by its AttackType, and the state
 * that asked for it goes on once CompleteAttack runs its callback. Balloons are kept in one pool
 * per BalloonType, and the indicators are held as references between attacks. Mass and single
 * balloons have separate sizes, damage ranges and cooldowns.
 */
#pragma once

#include "game/bosses/chester/ChesterBalloonController.h"
#include "game/bosses/common/BossAttackController.h"
#include "game/core/pools/Pool.h"

#include <map>

namespace Tovak {

// Ties an entry of balloonsPrefabs to its pool in balloonsPool, and the map sorts its pools in
// this order.
enum class BalloonType
{
    RED,
    BLUE,
    BLACK
};

// Chester vanishes and reappears spinning in front of the hero, blows up one balloon there, or many all over
// the arena.
class ChesterBossAttackController : public BossAttackController
{
public:
    // The base version subscribes the two exit handlers below to the animator and fetches the
    // target layers, so both depend on it having run.
    void OnStart() override;
    void OnDestroyed() override;
    void Describe(Engine::Fields& fields) override;

    // The target may be null: WalkToDizChesterBossState passes nullptr just to learn whether
    // anything is ready. List only kinds that have a routine below, because the base routines for
    // DASH and LOG_THROW end at once and never complete the attack.
    std::vector<AttackType> GetAvailableAttacks(IAttackable* target) override; // his balloons
    bool CanAttack(IAttackable* target) override { return !GetAvailableAttacks(target).empty(); }
    // Animation clips reach this by name through the base's binding, which calls the virtual
    // method, so this override is the one that runs.
    void OnApplyNormalAttack() override;
    void OnApplyHeavyAttack() override;
    void StartCoolDowns(const std::vector<AttackType>& attackTypes) override;
    void OnBossDeath() override;
    // The base's OnBossDeath calls this too, so it has to cope with a death before any sign was
    // made.
    void HideSigns() override;

protected:
    using BossAttackController::CanAttack;

    // By default the end of the clip completes the attack; overriding these lets him decide for
    // himself when it is over.
    void OnAnimationAboutToExitNormal() override;
    void OnAnimationAboutToExitHeavy() override;
    // The Ref is copied into the coroutine and turns null when the target is gone, so it needs a
    // new test after each wait.
    Engine::Routine AttackNormal(Engine::Ref<IAttackable> target) override;
    // ChesterBalloons.cpp
    Engine::Routine AttackHeavy(Engine::Ref<IAttackable> target) override;
    Engine::Routine AttackArea(Engine::Ref<IAttackable> target) override;

private:
    struct BalloonPrefabData
    {
        // The field has the same name as the enum and hides it inside this struct, hence the
        // namespace before the type.
        Tovak::BalloonType BalloonType = Tovak::BalloonType::RED;
        std::shared_ptr<Engine::Template> Prefab;
        void Describe(Engine::Fields& fields);
    };
    using BalloonsPool = Pool<ChesterBalloonController>;

    // From him to the hero; zero when they stand on the same place.
    Engine::Vec3 DirectionTo(const IAttackable& target) const;

    void MakeIndicators();
    ChesterBalloonController::Spawn SingleBalloon(Engine::Vec3 position);
    ChesterBalloonController::Spawn MassBalloon(size_t slot);
    void ChooseMassSpots();
    void SpawnBalloon(ChesterBalloonController::Spawn spawn, const std::vector<BalloonType>& types,
                      IntRange damageRange);
    ChesterBalloonController& GetBalloonFromPool(BalloonType type);
    BalloonsPool& AddBalloonPool(BalloonType type);

    Engine::Ref<Engine::SceneObject> chesterTransform; // his body, which turns and teleports
    float shrinkingTime = 0.5f;                        // seconds, here and below
    Engine::Vec2 teleportingTimeRange{0.6f, 1.2f};
    float UnshrinkingDistanceFromDiz = 2;
    std::shared_ptr<Engine::Template> teleportTargetIndicatorPrefab;
    Engine::Ref<Engine::Particles> teleportVFX;
    float teleportTargetIndicatorDuration = 0.8f;
    float teleportTargetIndicatorYOffset = 0.05f;
    float teleportAttackRadius = 0; // the weapon's range counts
    float teleportRecoveryTime = 1.4f;
    std::shared_ptr<Engine::Sound> teleportAudioClip, balloonsAudioClip;

    Engine::Ref<Engine::SceneObject> balloonsParentTransform; // where they rest
    std::vector<BalloonPrefabData> balloonsPrefabs;

    std::vector<BalloonType> massBalloonsBalloonTypes;
    int massBalloonsCount = 6;
    Engine::Vec2 massBalloonsLifetimeRange{3, 5};
    float massBalloonsStartSize = 0.7f, massBalloonsMaxSize = 2;
    int massBalloonsHitsToPop = 2;
    float massBalloonsSpawnYOffset = 0.4f;
    float massBalloonsPopDamageRadius = 3.5f; // and how far apart they stand
    float massBalloonsSpawnDelay = 0.9f;
    float massBalloonsCooldownDefault = 10;
    IntRange massBalloonsDamageRange{14, 20};
    float massBalloonsRecoveryTime = 1.2f;
    std::shared_ptr<Engine::Template> massBalloonsTargetIndicatorPrefab;
    float massBalloonsTargetIndicatorYOffset = 0.05f;
    float massBalloonsTargetIndicatorStartSize = 0.2f, massBalloonsTargetIndicatorMaxSize = 1;

    std::vector<BalloonType> singleBalloonsBalloonTypes;
    Engine::Vec2 singleBalloonLifetimeRange{2, 3};
    float singleBalloonStartSize = 0.8f, singleBalloonMaxSize = 3;
    float singleBalloonCooldownDefault = 7;
    int singleBalloonHitsToPop = 3;
    float singleBalloonSpawnYOffset = 0.4f;
    float singleBalloonPopDamageRadius = 5;
    float singleBalloonSpawnDelay = 0.7f;
    float spawnDistanceFromDiz = 1.8f;
    IntRange singleBalloonDamageRange{20, 27};
    float SingleBalloonsRecoveryTime = 1;
    std::shared_ptr<Engine::Template> singleBalloonTargetIndicatorPrefab;
    float singleBalloonTargetIndicatorYOffset = 0.05f;
    float singleBalloonTargetIndicatorStartSize = 0.2f, singleBalloonTargetIndicatorMaxSize = 1;

    Engine::Ref<Engine::Collider> capsuleCollider;
    // These only refer to the objects. Whatever MakeIndicator made lives under the base's signs
    // object and goes with it in OnDestroyed.
    Engine::Ref<Engine::SceneObject> teleportTargetIndicator, singleBalloonTargetIndicator;
    // Owns the pools. Adding another type moves none of them, so a reference to a pool stays good
    // while its entry is there.
    std::map<BalloonType, std::unique_ptr<BalloonsPool>> balloonsPool;
    std::vector<Engine::Vec3> currentBalloonsPositions;
    std::vector<Engine::Ref<Engine::SceneObject>> massBalloonsTargetIndicators;
    ChesterBalloonController::Balloons spawnedBalloons;
    float massBalloonsCooldown = 0, singleBalloonCooldown = 0;
    Engine::Vec3 mapMiddlePointModified{0};
    float mapRange = 10;
};

} // namespace Tovak
