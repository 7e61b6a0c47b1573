/*
 * Registers a walking boss whose attack state can chain normal attacks. The controller builds that
 * state with a walk duration range from its movement controller.
 */
#include "game/bosses/common/AttackBossState.h"
#include "game/bosses/common/BossMovementController.h"
#include "game/bosses/common/WalkingBossController.h"

namespace Tovak {

namespace {

// Pecks on while somebody stands in reach, up to so many times.
class AttackRoosterBossState : public AttackBossState
{
public:
    using AttackBossState::AttackBossState;

protected:
    void OnShortRangeAttackFinished(int normalAttacksCount) override
    {
        // The count is tested first, so no follow-up is started at the limit: with a limit of 3, a
        // count of 2 may go on.
        if (normalAttacksCount < boss.MaxNormalAttacks() && StartFollowUp())
            return;
        WalkOn();
    }
};

class RoosterBossController : public WalkingBossController
{
protected:
    std::shared_ptr<IState> MakeAttackState() override
    {
        return std::make_shared<AttackRoosterBossState>(
            *this, movementController->AfterSpecialAttackWalkDurationRange());
    }
};

const Engine::RegisterComponent<RoosterBossController> registration("RoosterBossController");

} // namespace

} // namespace Tovak
