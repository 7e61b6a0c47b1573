#include "game/campaign/enemies/chicken/ChickenController.h"

#include "engine/animation/ClipCall.h"
#include "engine/audio/AudioSource.h"
#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/navigation/NavAgent.h"
#include "game/campaign/IMapsManagerService.h"
#include "game/campaign/enemies/chicken/ChickenAttackTargetEnemyState.h"
#include "game/campaign/enemies/states/DisappearEnemyState.h"
#include "game/campaign/enemies/states/GetHitEnemyState.h"
#include "game/campaign/enemies/states/IdleEnemyState.h"
#include "game/campaign/enemies/states/WalkInRangeEnemyState.h"
#include "game/campaign/enemies/states/WanderEnemyState.h"
#include "game/combat/attack/EnemyAttackController.h"
#include "game/combat/targets/EnemyAttackable.h"
#include "game/core/ServiceProvider.h"
#include "game/items/data/SkinData.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/owned/Skin.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<ChickenController> registration("ChickenController");
const ClipCall<ChickenController> chargeCall("OnChargeFinish", &ChickenController::OnChargeFinish);

} // namespace

void ChickenController::Describe(Fields& f)
{
    EnemyBaseController::Describe(f);
    f("flightSpeed", attack.flightSpeed)("flightCurve", attack.flightCurve);
    f("onExplosionFeedbacks", attack.onExplosionFeedbacks)("maxExplosionRange", attack.maxExplosionRange);
    f("animAudioSource", attack.animAudioSource)("doDamageOnDeath", attack.doDamageOnDeath);
    f("normalSkin", normalSkin)("bossSkin", bossSkin);
}

void ChickenController::OnEnabled()
{
    EnemyBaseController::OnEnabled();
    Agent()->SetEnabled(true);
}

void ChickenController::OnDisabled()
{
    EnemyBaseController::OnDisabled();
    Agent()->SetEnabled(false);
}

void ChickenController::OnRequested()
{
    EnemyBaseController::OnRequested();
    StartRoutine(Dress());
}

Routine ChickenController::Dress()
{
    auto* inventory = Find<Inventory>();
    if (!inventory)
        co_return;
    do
        co_await EndOfFrame();
    while (!inventory->ActiveWeapon()); // a new one gets its slots with its first frame
    const bool isBossMap = Service<IMapsManagerService>().IsBossMap();
    inventory->SetActiveWeapon(isBossMap ? 1 : 0, true, true);
    if (const std::shared_ptr<SkinData> skin = isBossMap ? bossSkin : normalSkin)
        inventory->EquipSkin(std::make_shared<Skin>(skin, 0));
}

void ChickenController::OnChargeFinish()
{
    stateMachine.GetBlackboardValue<std::shared_ptr<ChargeArgs>>(ChickenKeys::ChargeArgs)->ChargeFinished =
        true;
}

void ChickenController::InitStateMachine()
{
    InitBlackboard();
    subStateArgs = std::make_shared<AttackSubStateArgs>();
    stateMachine.SetBlackBoardValue(ChickenKeys::ChargeArgs, std::make_shared<ChargeArgs>());
    stateMachine.SetBlackBoardValue(ChickenKeys::ExplodeInstant, false);
    stateMachine.SetBlackBoardValue(ChickenKeys::AtkSubStateArgs, subStateArgs);
    Attacks().SetOverrideRange(attack.maxExplosionRange);
    using Type = EnemyStateType;
    stateMachine.Init(
        {{Type::WALK_IN_RANGE, std::make_shared<WalkInRangeEnemyState>(*this, stateMachine)},
         {Type::ATTACK, std::make_shared<ChickenAttackTargetEnemyState>(*this, stateMachine, attack)},
         {Type::WANDER, std::make_shared<WanderEnemyState>(*this, stateMachine)},
         {Type::GET_HIT, std::make_shared<GetHitEnemyState>(*this, stateMachine)},
         {Type::DISAPPEAR, std::make_shared<DisappearEnemyState>(*this, stateMachine)},
         {Type::IDLE, std::make_shared<IdleEnemyState>(*this, stateMachine)}});
}

void ChickenController::OnHitHandler(const void*, const OnHitEventArgs& e)
{
    stateMachine.SetBlackBoardValue(EnemyKeys::HitArgs, e);
    if (!e.IsDeathblow) {
        if (CurrentState() != EnemyStateType::ATTACK ||
            subStateArgs->SubStateType == ChickenSubStateType::CHARGE) {
            ChangeState(EnemyStateType::GET_HIT);
            return;
        }
        attackable->Kill(e.HitDirection);
    }
    Explode();
}

void ChickenController::Explode()
{
    stateMachine.SetBlackBoardValue(ChickenKeys::ExplodeInstant, true);
    ChangeState(EnemyStateType::ATTACK);
}

void ChickenController::OnDiedAlone()
{
    Explode();
}

bool ChickenController::IsDying() const
{
    return CurrentState() == EnemyStateType::ATTACK &&
           subStateArgs->SubStateType == ChickenSubStateType::EXPLODE;
}

} // namespace Tovak
