// How he lays his eggs.

#include "engine/animation/Animator.h"
#include "engine/content/Template.h"
#include "engine/scene/World.h"
#include "game/bosses/common/GroundSpots.h"
#include "game/bosses/rooster/RoosterBossAttackController.h"
#include "game/bosses/rooster/RoosterEggController.h"
#include "game/combat/IAttackable.h"

using namespace Engine;

namespace Tovak {

// Must run before AttackArea: it gives the positions and the markers the same count. The pool's
// callbacks create an egg under the boss, take a returned one back under him switched off, and
// destroy it.
void RoosterBossAttackController::MakeEggs()
{
    eggsPool = std::make_unique<Pool<RoosterEggController>>(
        [this]() -> RoosterEggController& {
            auto& egg = *eggPrefab->Instantiate(&Object()).Find<RoosterEggController>();
            return egg;
        },
        [this](RoosterEggController& egg) {
            egg.Object().SetParent(&Object());
            egg.Object().SetActive(false);
        },
        [](RoosterEggController& egg) { egg.Object().Destroy(); });
    currentEggsPositions.resize(static_cast<size_t>(eggCount));
    for (int i = 0; i < eggCount; ++i) {
        SceneObject& marker = *MakeIndicator(eggSpawnTargetIndicatorPrefab);
        marker.SetLocalScale({eggSpawnTargetIndicatorSize, 1, eggSpawnTargetIndicatorSize});
        eggsTargetIndicators.emplace_back(marker);
    }
}

// With the default times the markers appear 0.8 seconds after the trigger, the eggs replace them
// 0.8 seconds later, and the attack completes 1 second after that.
Routine RoosterBossAttackController::AttackArea(Ref<IAttackable> target)
{
    StopTurning();
    FaceTarget(*roosterTransform, target->transform());
    co_await NextFrame();
    animator->SetTrigger("EggSpawn");
    co_await Seconds(eggSpawnDelay);
    ChooseEggSpots();
    for (size_t i = 0; i < currentEggsPositions.size(); ++i) {
        eggsTargetIndicators[i]->SetPosition(currentEggsPositions[i] + Up * eggSpawnTargetIndicatorYOffset);
        eggsTargetIndicators[i]->SetActive(true);
    }
    co_await Seconds(eggTargetIndicatorDuration);
    for (size_t i = 0; i < currentEggsPositions.size(); ++i) {
        eggsTargetIndicators[i]->SetActive(false);
        const Vec3 spot = currentEggsPositions[i];
        RoosterEggController& egg = eggsPool->RequestObj(spot);
        egg.SpawnEgg(spot, eggSpawnYOffset, eggLifetimeRange, eggHitsToBreak, spawnedEggs);
        // Eggs ignore hits from their own team, so taking the boss's team protects them from his
        // side.
        egg.SetTeam(attackable->Team());
    }
    StartCoolDowns({AttackType::AREA});
    StopFacing();
    co_await Seconds(eggSpawnRecoveryTime);
    CompleteAttack();
}

void RoosterBossAttackController::ChooseEggSpots()
{
    // Only x and z of the draw count: a middle at x 10, z 5 and a scaled draw of 3 and -2 give
    // (13, 0, 3).
    const auto draw = [this] {
        const Vec3 drawn = GetWorld().GetRandom().InSphere() * mapRange;
        return Vec3(mapMiddlePointModified.x + drawn.x, 0, mapMiddlePointModified.z + drawn.z);
    };
    for (size_t i = 0; i < currentEggsPositions.size(); ++i)
        currentEggsPositions[i] = GroundSpots::Draw(GroundSpots::MostDraws, draw, [this, i](Vec3 spot) {
            // Entries from i on still hold the last laying's spots, so only those before i are
            // compared; the first egg has none to avoid.
            return !GroundSpots::IsCrowded(spot, std::span(currentEggsPositions).first(i),
                                           minDistanceBetweenEggs);
        });
}

void RoosterBossAttackController::RemoveEggs()
{
    // Ending eggs erase themselves from spawnedEggs, so the loop walks a copy that cannot change
    // under it.
    for (const auto& egg : std::vector(spawnedEggs))
        if (egg)
            egg->DestroyEgg();
}

} // namespace Tovak
