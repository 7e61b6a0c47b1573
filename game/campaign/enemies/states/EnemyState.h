#pragma once

#include "game/campaign/enemies/EnemyBaseController.h"

namespace Tovak {

// What an enemy is about. While it is, the hero's death ends it.
class EnemyState : public IState, public Engine::Trackable, public ISubscriber<OnDazuDeathEventArgs>
{
public:
    EnemyState(EnemyBaseController& enemy, EnemyStateMachine& stateMachine);

    void OnEnter() override;
    void OnExit() override;
    void Dispose() override { OnExitOnce(); }
    void Handler(const void* sender, const OnDazuDeathEventArgs& e) override;

protected:
    virtual void OnDazuDeath() { stateMachine.ChangeState(EnemyStateType::WANDER); }
    bool OnExitOnce();   // false when it was not active
    float Delta() const; // seconds of this frame
    bool IsStunned() const;
    const Engine::Ref<IAttackable>& Hero() const { return hero; }
    float Draw(Engine::Vec2 range) const; // both ends included

    EnemyBaseController& enemy;
    EnemyStateMachine& stateMachine;
    bool isActive = false;

private:
    std::shared_ptr<StunArgs> stunArgs;
    Engine::Ref<IAttackable> hero;
};

} // namespace Tovak
