#include "game/campaign/enemies/states/EnemyState.h"

#include "engine/scene/World.h"
#include "game/combat/IAttackable.h"
#include "game/combat/StunArgs.h"
#include "game/core/IEventAggregator.h"
#include "game/core/ServiceProvider.h"

namespace Tovak {

EnemyState::EnemyState(EnemyBaseController& enemy, EnemyStateMachine& stateMachine)
    : enemy(enemy), stateMachine(stateMachine),
      stunArgs(stateMachine.GetBlackboardValue<std::shared_ptr<StunArgs>>(EnemyKeys::StunArgs)),
      hero(stateMachine.GetBlackboardValue<Engine::Ref<IAttackable>>(EnemyKeys::DazuAttackable))
{
}

void EnemyState::OnEnter()
{
    isActive = true;
    Service<IEventAggregator>().Subscribe<OnDazuDeathEventArgs>(this);
}

void EnemyState::OnExit()
{
    OnExitOnce();
}

bool EnemyState::OnExitOnce()
{
    if (!std::exchange(isActive, false))
        return false;
    if (auto* events = ServiceProvider::FindService<IEventAggregator>())
        events->Unsubscribe<OnDazuDeathEventArgs>(this);
    return true;
}

void EnemyState::Handler(const void*, const OnDazuDeathEventArgs&)
{
    if (isActive)
        OnDazuDeath();
}

float EnemyState::Delta() const
{
    return enemy.GetWorld().GetTime().Delta();
}

bool EnemyState::IsStunned() const
{
    return stunArgs->IsStunned;
}

float EnemyState::Draw(Engine::Vec2 range) const
{
    return enemy.GetWorld().GetRandom().Float(range.x, range.y);
}

} // namespace Tovak
