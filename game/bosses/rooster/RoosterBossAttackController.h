/*
 * Declares an attack controller with three attacks, each a routine that overrides one of the base
 * class: a normal attack, a dash between walls and an area attack that lays eggs. The dash fills
 * pingPongPoints, shows them as its path, then runs them in order, with StartRun and EndRun
 * switching its trigger damage on and off. The area attack needs MakeEggs first, which builds the
 * pool and the markers; ChooseEggSpots then fills the positions that both the markers and the eggs
 * use.
 */
#pragma once

#include "game/bosses/common/BossAttackController.h"
#include "game/core/pools/Pool.h"

namespace Engine {
class Particles;
}

namespace Tovak {

class MultiLineThreatArea;
class PhysicsEventsPublisher;
class RoosterEggController;

// The Rooster pecks, rushes from wall to wall, and lays eggs that had better be broken.
class RoosterBossAttackController : public BossAttackController
{
public:
    RoosterBossAttackController();
    ~RoosterBossAttackController() override;

    void OnCreated() override;
    void OnEnabled() override;
    void OnStart() override;
    void OnDestroyed() override;
    void Describe(Engine::Fields& fields) override;

    bool CanAttack(IAttackable* target) override;
    std::vector<AttackType> GetAvailableAttacks(IAttackable* target) override;
    // Offers the normal attack without looking at any cooldown.
    std::vector<AttackType> GetAvailableShortRangeAttacks() override { return {AttackType::NORMAL}; }
    void OnApplyNormalAttack() override;
    void OnApplyHeavyAttack() override;
    void StartCoolDowns(const std::vector<AttackType>& attackTypes) override;
    void OnBossDeath() override;
    void HideSigns() override;

protected:
    Engine::Routine AttackNormal(Engine::Ref<IAttackable> target) override;
    // RoosterPingPong.cpp
    Engine::Routine AttackDash(Engine::Ref<IAttackable> target) override;
    // RoosterEggs.cpp
    Engine::Routine AttackArea(Engine::Ref<IAttackable> target) override;

private:
    // Fills `points` without resizing it, so the caller must bring at least one element; the first
    // becomes the start.
    void GetPingPongPoints(Engine::Vec3 startPosition, float yPosition, std::vector<Engine::Vec3>& points);
    Engine::Vec3 FirstDirection() const;
    void StartRun();
    void EndRun();
    void OnRoosterTriggerEnter(Engine::Collider& other);

    void MakeEggs();
    void ChooseEggSpots();
    void RemoveEggs();

    Engine::Ref<Engine::SceneObject> roosterTransform; // his body

    float normalAttackAttackHalfAngle = 45; // degrees
    float normalAttackTargetIndicatorDuration = 0.6f;
    float normalAttackTargetIndicatorXSize = 1, normalAttackTargetIndicatorZSize = 1;
    std::shared_ptr<Engine::Template> normalAttackTargetIndicatorPrefab;
    float normalAttackTargetIndicatorYOffset = 0.05f;

    Engine::Ref<Engine::SceneObject> pingPongRadiusIndicator;
    Engine::Ref<Engine::Particles> pingPongVFX;
    int pingPongBounceCount = 4;
    float pingPongCooldownDefault = 12;
    float raisingFromGroundTime = 1.2f; // seconds
    float pingPongMaxSpeed = 16;        // metres per second
    float pingPongAcceleration = 0.5f;  // of his step in a frame, a second
    float pingPongTurnSpeed = 0.2f;     // seconds for a turn at a wall
    IntRange pingPongDamageRange{16, 22};
    float pingPongRecoveryTime = 1.5f;
    // At 90 he leaves straight along the wall's normal; 40 and 140 let him stray up to 50 degrees
    // to either side of it.
    float pingPongMinDeflectionAngle = 40, pingPongMaxDeflectionAngle = 140; // from the wall, degrees
    std::shared_ptr<Engine::Sound> pingPongHitWallAudioClip;
    std::shared_ptr<Engine::Template> pingPongTargetIndicatorPrefab;
    // The rays that plan the run see only these layers, so a wall outside them does not turn him.
    Engine::LayerMask pingPongStopLayers = Engine::MaskOf(Engine::Layer::Default);
    Engine::Ref<Engine::Collider> pingPongCollider;
    Engine::Ref<PhysicsEventsPublisher> physicsEventPublisher;
    bool pingPongDisableTraversedPaths = true;

    int eggCount = 3;
    // The spawn feedback before it and the last half second of shaking come on top.
    Engine::Vec2 eggLifetimeRange{4, 6}; // seconds until it hatches
    int eggHitsToBreak = 3;
    // The distance is kept between eggs of one laying; eggs from an earlier laying are not looked
    // at.
    float eggSpawnYOffset = 0, minDistanceBetweenEggs = 4;
    float eggTargetIndicatorDuration = 0.8f, eggSpawnDelay = 0.8f;
    float eggSpawnCooldownDefault = 16;
    float eggSpawnTargetIndicatorSize = 1.2f;
    float eggSpawnRecoveryTime = 1;
    std::shared_ptr<Engine::Template> eggPrefab, eggSpawnTargetIndicatorPrefab;
    float eggSpawnTargetIndicatorYOffset = 0.05f;

    Engine::Ref<Engine::SceneObject> normalAttackTargetIndicator;
    Engine::Ref<MultiLineThreatArea> pingPongTargetIndicator;
    std::vector<Engine::Vec3> pingPongPoints; // the start, and one at each wall
    float pingPongCooldown = 0, eggSpawnCooldown = 0;
    Engine::Vec3 mapMiddlePointModified{0};
    float mapRange = 10;
    std::unique_ptr<Pool<RoosterEggController>> eggsPool;
    // Shares its indexes with eggsTargetIndicators: entry i of both belongs to the same egg.
    std::vector<Engine::Vec3> currentEggsPositions;
    std::vector<Engine::Ref<Engine::SceneObject>> eggsTargetIndicators;
    // Each egg keeps a pointer to this vector and erases itself from it at its end, so the vector
    // must outlive the eggs.
    std::vector<Engine::Ref<RoosterEggController>> spawnedEggs;
};

} // namespace Tovak
