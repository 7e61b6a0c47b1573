#pragma once

#include "engine/scene/Ref.h"
#include "engine/scene/Routine.h"
#include "game/core/IState.h"

namespace Engine {
class Animator;
}

namespace Tovak {

class BossAttackController;
class CoroutinesHandler;

// The boss falls, and a little later the level is won.
class BossDeathState : public IState
{
public:
    BossDeathState(CoroutinesHandler& coroutinesHandler, float deathDelay, Engine::Animator& animator,
                   BossAttackController& attackController);
    void OnEnter() override;

private:
    Engine::Routine DeathDelayRoutine();

    Engine::Ref<CoroutinesHandler> coroutinesHandler;
    const float deathDelay; // seconds
    Engine::Ref<Engine::Animator> animator;
    Engine::Ref<BossAttackController> attackController;
};

} // namespace Tovak
