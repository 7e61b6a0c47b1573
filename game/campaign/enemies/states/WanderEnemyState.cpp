#include "game/campaign/enemies/states/WanderEnemyState.h"

#include "engine/animation/Animator.h"
#include "engine/log/Log.h"
#include "engine/navigation/Navigation.h"
#include "engine/scene/WhileAlive.h"
#include "engine/scene/World.h"
#include "game/campaign/enemies/EnemyMovementController.h"
#include "game/combat/clips/AnimConstants.h"

using namespace Engine;

namespace Tovak {

void WanderEnemyState::OnEnter()
{
    EnemyState::OnEnter();
    constexpr NameHash Locomotion = AnimConstants::LOCOMOTION;
    enemy.GetAnimator().Play(Locomotion);
    GoSomewhere();
}

void WanderEnemyState::GoSomewhere()
{
    constexpr int MostDraws = 101;
    const Vec3 position = enemy.GetTransform().Position();
    for (int draw = 0; draw < MostDraws; ++draw) {
        const Vec3 way = enemy.GetWorld().GetRandom().InSphere() * enemy.maxWanderRange;
        NavHit place;
        if (!Navigation::Sample(position + Vec3(way.x, 0, way.z),
                                BaseMovementController::SamplePositionMaxDistance, place,
                                BaseMovementController::WalkableMask()))
            continue;
        const auto goOn = [this] {
            if (isActive)
                GoSomewhere();
        };
        enemy.Movement().GoToPoint(place.position, WhileAlive(*this, goOn));
        return;
    }
    Log::Info("Cant find random position to go to!");
    Log::Info("Stop wandering!");
}

void WanderEnemyState::OnExit()
{
    if (OnExitOnce())
        enemy.Movement().StopMoveRoutine();
}

} // namespace Tovak
