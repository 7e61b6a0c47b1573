#pragma once

#include "game/campaign/levels/InGameStateMachine.h"
#include "game/core/ISubscriber.h"
#include "game/core/events/ApplicationEvents.h"
#include "game/core/events/TutorialEvents.h"

#include <functional>

namespace Tovak {

struct BossSources;

// A campaign level is played: runs its phases from the first sub-map to the boss.
class InGameGameState : public IState,
                        public ISubscriber<OnTutorialSkippedEventArgs>,
                        public ISubscriber<OnApplicationPauseEventArgs>
{
public:
    InGameGameState(std::shared_ptr<BossSources> bosses, std::function<void()> exitToHubCallback);
    void OnEnter() override;
    void OnUpdate() override;
    void OnExit() override;
    void Dispose() override;

    const InGameStateMachine& StateMachine() const { return inGameStateMachine; }

    void Handler(const void* sender, const OnTutorialSkippedEventArgs& e) override;
    void Handler(const void* sender, const OnApplicationPauseEventArgs& e) override;

private:
    void ChooseBoss();

    std::shared_ptr<BossSources> bosses;
    std::function<void()> exitToHubCallback;
    InGameStateMachine inGameStateMachine;
    bool isActive = false;
};

} // namespace Tovak
