#pragma once

#include "engine/net/SimulationBehaviour.h"
#include "game/core/input/InputData.h"
#include "game/multiplayer/avatar/body/NetworkInputContainer.h"
#include "game/multiplayer/session/INetworkRunnerDependant.h"

namespace Engine {
class NetworkInput;
class Runner;
} // namespace Engine

namespace Tovak {

class NetworkPlayerController;

// Turns the player's sticks and buttons into one input for each tick of a match: the stick's average since
// the tick before, and each press once. A tick ignores what his avatar has no hands free for, so such a
// strike or skill waits here until he has.
class NetworkInputPropagator : public Engine::SimulationBehaviour, public INetworkRunnerDependant
{
public:
    static NetworkInputPropagator* Instance(); // of the running match, or none
    void OnCreated() override;
    void OnDestroyed() override { Stop(); }
    void SetNetworkRunner(Engine::Runner& runner) override;

    void Init(const NetworkPlayerController* avatar = nullptr); // from now on the player steers it
    void Stop();
    bool IsActive() const { return isActive; }
    void OnWeaponButton(int index) { weaponButtonClicked = index; }
    void OnSkillButton(int index);

    const NetworkInputContainer& RenderInput() const { return renderInput; } // of this frame
    const NetworkInputContainer& FixedInput() const { return fixedInput; }   // before this tick
    const NetworkInputContainer& CachedInput() const { return cachedInput; } // for the next one

    void BeforeFrame() override;
    void BeforeTick() override;

private:
    void OnInput(Engine::NetworkInput& input);
    void OnAttack(const AttackInputArgs& aim);
    void OnDash(Engine::Vec3 direction);
    void Clear();

    Engine::Ref<Engine::Runner> runner;
    Engine::Ref<const NetworkPlayerController> steered;
    bool isActive = false;
    bool isDash = false, isAttack = false; // wait for the next tick
    bool couldStrike = true;               // in the tick before
    Engine::Vec2 dashVector{0}, attackVector{0}, skillVector{0};
    int weaponButtonClicked = -1, skillButtonClicked = -1;
    NetworkInputContainer renderInput, fixedInput, cachedInput;
    bool resetCachedInput = false;
    float cachedInputSize = 0; // seconds
    Engine::Vec2 cachedInputMoveDirection{0};
};

} // namespace Tovak
