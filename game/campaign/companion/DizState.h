#pragma once

#include "game/campaign/companion/DizStateType.h"
#include "game/core/IState.h"
#include "game/core/ISubscriber.h"
#include "game/core/StateMachine.h"
#include "game/core/events/CombatEvents.h"
#include "game/core/events/MapEvents.h"

namespace Tovak {

// One thing the dog does of his own accord, until the sub-map's end, his master's death or a whistle
// calls him away.
class DizState : public IState,
                 public ISubscriber<OnMapTimeAboutToEndEventArgs>,
                 public ISubscriber<OnDazuDeathEventArgs>,
                 public ISubscriber<OnWhistleEventArgs>
{
public:
    explicit DizState(StateMachine<DizStateType>& stateMachine) : stateMachine(stateMachine) {}

    void OnEnter() override; // before anything else that an entry does
    void OnExit() override;

    void Handler(const void* sender, const OnMapTimeAboutToEndEventArgs& e) override;
    void Handler(const void* sender, const OnDazuDeathEventArgs& e) override;
    void Handler(const void* sender, const OnWhistleEventArgs& e) override;

protected:
    virtual bool HearsWhistles() const { return true; }

    StateMachine<DizStateType>& stateMachine;
    bool isActive = false;
};

} // namespace Tovak
