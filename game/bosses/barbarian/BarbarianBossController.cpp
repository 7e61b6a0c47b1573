#include "game/bosses/common/AttackBossState.h"
#include "game/bosses/common/BossAttackController.h"
#include "game/bosses/common/BossMovementController.h"
#include "game/bosses/common/WalkingBossController.h"
#include "game/combat/IAttackable.h"

#include <algorithm>

namespace Tovak {

namespace {

// After a blow he may whirl about, strike again, or turn to a turret; after so many he walks on.
class AttackBarbarianBossState : public AttackBossState
{
public:
    using AttackBossState::AttackBossState;

protected:
    void OnShortRangeAttackFinished(int normalAttacksCount) override
    {
        boss.Machine().SetBlackBoardValue(BossKeys::WalkDuration, walkDurationRange.x);
        if (normalAttacksCount > boss.MaxNormalAttacks() || !(StartWhirl() || StartFollowUp()))
            WalkOn();
    }

private:
    bool StartWhirl()
    {
        const auto hero =
            boss.Machine().GetBlackboardValue<Engine::Ref<IAttackable>>(EnemyKeys::DazuAttackable);
        const auto attacks = boss.Attacks().GetAvailableAttacks(hero.Get());
        return std::count(attacks.begin(), attacks.end(), AttackType::AREA) > 0 &&
               StartSpecialAttack(hero.Get()); // any of them
    }
};

class BarbarianBossController : public WalkingBossController
{
protected:
    std::shared_ptr<IState> MakeAttackState() override
    {
        return std::make_shared<AttackBarbarianBossState>(
            *this, movementController->AfterSpecialAttackWalkDurationRange());
    }
};

const Engine::RegisterComponent<BarbarianBossController> registration("BarbarianBossController");

} // namespace

} // namespace Tovak
