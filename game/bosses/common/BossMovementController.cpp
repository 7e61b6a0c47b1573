#include "game/bosses/common/BossMovementController.h"

#include "engine/animation/Animator.h"
#include "engine/content/Fields.h"
#include "engine/navigation/NavAgent.h"

namespace Tovak {

namespace {

const Engine::RegisterComponent<BossMovementController> registration("BossMovementController");

constexpr const char* RUN = "Run";

} // namespace

void BossMovementController::Run()
{
    SetGait(true);
}

void BossMovementController::Walk()
{
    SetGait(false);
}

void BossMovementController::SetGait(bool run)
{
    if (!animator)
        return;
    animator->SetBool(RUN, run);
    ChangeSpeeds(run ? runSpeedMultiplier : 1);
}

void BossMovementController::EnableAgent(bool enabled)
{
    agent->SetVelocity(Engine::Vec3(0));
    agent->SetEnabled(enabled);
}

void BossMovementController::Describe(Engine::Fields& f)
{
    BaseMovementController::Describe(f);
    f("walkToRunChance", walkToRunChance)("runSpeedMultiplier", runSpeedMultiplier);
    f("afterSpecialAttackWalkDurationRange", afterSpecialAttackWalkDurationRange);
}

} // namespace Tovak
