// How he blows up his balloons, one or many.

#include "engine/animation/Animator.h"
#include "engine/content/Template.h"
#include "engine/scene/World.h"
#include "game/bosses/chester/ChesterBossAttackController.h"
#include "game/bosses/common/GroundSpots.h"
#include "game/combat/weapons/PlayWhenAsked.h"
#include "game/core/utils/IListExtensions.h"

#include <algorithm>

using namespace Engine;

namespace Tovak {

void ChesterBossAttackController::MakeIndicators()
{
    teleportTargetIndicator = MakeIndicator(teleportTargetIndicatorPrefab);
    singleBalloonTargetIndicator = MakeIndicator(singleBalloonTargetIndicatorPrefab);
    currentBalloonsPositions.resize(static_cast<size_t>(massBalloonsCount));
    for (int i = 0; i < massBalloonsCount; ++i)
        massBalloonsTargetIndicators.emplace_back(MakeIndicator(massBalloonsTargetIndicatorPrefab));
}

Routine ChesterBossAttackController::AttackHeavy(Ref<IAttackable> target)
{
    FaceTarget(*chesterTransform, target->transform());
    co_await NextFrame();
    animator->SetTrigger("SingleBalloon");
    PlayAttackAudio(balloonsAudioClip, false);
    co_await Seconds(singleBalloonSpawnDelay);
    if (target) {
        const Vec3 place = target->GetWorldPosition() - DirectionTo(*target) * spawnDistanceFromDiz;
        SpawnBalloon(SingleBalloon({place.x, 0, place.z}), singleBalloonsBalloonTypes,
                     singleBalloonDamageRange);
    }
    co_await Seconds(SingleBalloonsRecoveryTime);
    StartCoolDowns({AttackType::HEAVY});
    CompleteAttack();
}

Routine ChesterBossAttackController::AttackArea(Ref<IAttackable> target)
{
    FaceTarget(*chesterTransform, target->transform());
    co_await NextFrame();
    animator->SetTrigger("MassBalloons");
    PlayAttackAudio(balloonsAudioClip, false);
    co_await Seconds(massBalloonsSpawnDelay);
    ChooseMassSpots();
    for (size_t slot = 0; slot < currentBalloonsPositions.size(); ++slot)
        SpawnBalloon(MassBalloon(slot), massBalloonsBalloonTypes, massBalloonsDamageRange);
    co_await Seconds(massBalloonsRecoveryTime);
    StartCoolDowns({AttackType::AREA});
    CompleteAttack();
}

void ChesterBossAttackController::ChooseMassSpots()
{
    const auto draw = [this] {
        const Vec3 drawn = GetWorld().GetRandom().InSphere() * mapRange;
        return Vec3(mapMiddlePointModified.x + drawn.x, 0, mapMiddlePointModified.z + drawn.z);
    };
    for (size_t i = 0; i < currentBalloonsPositions.size(); ++i)
        currentBalloonsPositions[i] = GroundSpots::Draw(GroundSpots::MostDraws, draw, [this, i](Vec3 spot) {
            return !GroundSpots::IsCrowded(spot, std::span(currentBalloonsPositions).first(i),
                                           massBalloonsPopDamageRadius) &&
                   GroundSpots::IsInMap(spot);
        });
}

ChesterBalloonController::Spawn ChesterBossAttackController::SingleBalloon(Vec3 position)
{
    singleBalloonTargetIndicator->SetPosition(position + Up * singleBalloonTargetIndicatorYOffset);
    return {.position = position,
            .yOffset = singleBalloonSpawnYOffset,
            .lifetime = singleBalloonLifetimeRange,
            .hits = singleBalloonHitsToPop,
            .range = singleBalloonPopDamageRadius,
            .size = {singleBalloonStartSize, singleBalloonMaxSize},
            .indicatorSize = {singleBalloonTargetIndicatorStartSize, singleBalloonTargetIndicatorMaxSize},
            .indicator = singleBalloonTargetIndicator,
            .OnAttackHit = {}};
}

ChesterBalloonController::Spawn ChesterBossAttackController::MassBalloon(size_t slot)
{
    const Vec3 position = currentBalloonsPositions[slot];
    massBalloonsTargetIndicators[slot]->SetPosition(position + Up * massBalloonsTargetIndicatorYOffset);
    return {.position = position,
            .yOffset = massBalloonsSpawnYOffset,
            .lifetime = massBalloonsLifetimeRange,
            .hits = massBalloonsHitsToPop,
            .range = massBalloonsPopDamageRadius,
            .size = {massBalloonsStartSize, massBalloonsMaxSize},
            .indicatorSize = {massBalloonsTargetIndicatorStartSize, massBalloonsTargetIndicatorMaxSize},
            .indicator = massBalloonsTargetIndicators[slot],
            .OnAttackHit = {}};
}

void ChesterBossAttackController::SpawnBalloon(ChesterBalloonController::Spawn spawn,
                                               const std::vector<BalloonType>& types, IntRange damageRange)
{
    spawn.OnAttackHit = [this, damageRange](IAttackable& target) { DoSpecialDamage(target, damageRange); };
    const BalloonType type = Multiplayer::IListExtensions::GetRandom(types);
    GetBalloonFromPool(type).SpawnBalloon(std::move(spawn), spawnedBalloons);
}

ChesterBalloonController& ChesterBossAttackController::GetBalloonFromPool(BalloonType type)
{
    const auto found = balloonsPool.find(type);
    return (found == balloonsPool.end() ? AddBalloonPool(type) : *found->second).RequestObj();
}

ChesterBossAttackController::BalloonsPool& ChesterBossAttackController::AddBalloonPool(BalloonType type)
{
    const auto data = std::find_if(balloonsPrefabs.begin(), balloonsPrefabs.end(),
                                   [type](const auto& balloon) { return balloon.BalloonType == type; });
    auto& pool = balloonsPool[type];
    pool = std::make_unique<BalloonsPool>(
        [this, prefab = data->Prefab]() -> ChesterBalloonController& {
            auto& balloon = *prefab->Instantiate(&Object(), PlayWhenAsked).Find<ChesterBalloonController>();
            balloon.Setup(targetsLayers);
            return balloon;
        },
        [this](ChesterBalloonController& balloon) {
            balloon.Object().SetParent(balloonsParentTransform.Get());
            balloon.Object().SetActive(false);
        },
        [](ChesterBalloonController& balloon) { balloon.Object().Destroy(); });
    return *pool;
}

} // namespace Tovak
