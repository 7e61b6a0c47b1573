#pragma once

#include "engine/scene/Ref.h"
#include "game/campaign/companion/DizState.h"

namespace Tovak {

class DizMovementController;

// He has a destination: a bench to sit on, or the sub-map's end, where he waits for his master.
class DizWalkToPropState : public DizState, public ISubscriber<OnSubMapExit>
{
public:
    enum class PropType
    {
        Bench,
        FinishPoint
    };

    DizWalkToPropState(bool run, bool cry, PropType propType, StateMachine<DizStateType>& stateMachine,
                       DizMovementController& mover);
    void OnEnter() override;
    void OnExit() override;

    using DizState::Handler;
    void Handler(const void* sender, const OnSubMapExit& e) override;

private:
    bool HearsWhistles() const override { return propType != PropType::FinishPoint; }
    void GoToBench();
    void GoToFinish();

    const bool run, cry;
    const PropType propType;
    Engine::Ref<DizMovementController> mover;
};

} // namespace Tovak
