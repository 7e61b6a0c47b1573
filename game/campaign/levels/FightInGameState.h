#pragma once

#include "engine/scene/Ref.h"
#include "engine/scene/Routine.h"
#include "engine/scene/Pause.h"
#include "game/campaign/levels/InGameStateMachine.h"
#include "game/core/ISubscriber.h"
#include "game/core/events/ApplicationEvents.h"
#include "game/core/events/CombatEvents.h"
#include "game/items/WeaponSubType.h"

namespace Tovak {

class CoroutinesHandler;

// What a sub-map of enemies and the boss's arena have in common: spawners, countdowns, the hero's
// fall, his revival and his defeat.
class FightInGameState : public IState,
                         public ISubscriber<OnDazuDeathEventArgs>,
                         public ISubscriber<OnApplicationPauseEventArgs>,
                         public ISubscriber<OnWaitingForRevivalEventArgs>,
                         public ISubscriber<OnRevivalEventArgs>
{
public:
    void OnEnter() override;
    void OnExit() override;
    void Dispose() override;

    // The kinds of the weapons that the hero carries, in the order of their slots.
    static std::vector<WeaponSubType> WeaponsInHand();

    void Handler(const void* sender, const OnDazuDeathEventArgs& e) override;
    void Handler(const void* sender, const OnApplicationPauseEventArgs& e) override;
    void Handler(const void* sender, const OnWaitingForRevivalEventArgs& e) override;
    void Handler(const void* sender, const OnRevivalEventArgs& e) override;

protected:
    FightInGameState(InGameStateMachine& stateMachine, bool isBoss);

    Engine::Routine Count(bool inRealTime); // 3, 2, 1, go
    void StartPlay();
    virtual void OnDefeat() {}
    virtual void OnPlayGoesOn() {} // after a revival
    virtual bool IsPausable() const { return true; }

    InGameStateMachine& stateMachine;
    Engine::Ref<CoroutinesHandler> routinesHandler; // its own: what runs here ends with the state
    bool isActive = false;
    bool gameHasEnded = false;
    Engine::Pause waitingForRevival; // while somebody is down and may be revived

private:
    void InitSpawners() const;
    Engine::Routine CountAfterRevival();
    Engine::Routine StandingSecond();

    const bool isBoss;
};

} // namespace Tovak
