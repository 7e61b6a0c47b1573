#pragma once

#include "game/campaign/levels/InGameState.h"
#include "game/core/ISubscriber.h"
#include "game/core/StateMachine.h"
#include "game/core/assets/AssetReferenceWrapper.h"
#include "game/core/events/ApplicationEvents.h"
#include "game/core/events/TutorialEvents.h"

namespace Tovak {

class CoroutinesHandler;
class SimpleAddressablesSpawnable;

using InGameStateMachine = StateMachine<InGameState>;

// Where a campaign's bosses come from.
struct BossSources
{
    std::shared_ptr<SimpleAddressablesSpawnable> tutorialBossSpawnable; // of the very first level
    std::vector<std::shared_ptr<SimpleAddressablesSpawnable>> bossSpawnables;
    AssetReferenceWrapper bossAudioClipReference;
    float bossMusicVolume = 0.8f;

    void Describe(Engine::Fields& fields);
};

// A campaign level is played: runs its phases from the first sub-map to the boss.
class InGameGameState : public IState,
                        public ISubscriber<OnTutorialSkippedEventArgs>,
                        public ISubscriber<OnApplicationPauseEventArgs>
{
public:
    InGameGameState(BossSources& bosses, std::function<void()> exitToHubCallback);
    ~InGameGameState() override;
    void OnEnter() override;
    void OnUpdate() override;
    void OnExit() override;
    void Dispose() override;

    const InGameStateMachine& StateMachine() const { return inGameStateMachine; }

    void Handler(const void* sender, const OnTutorialSkippedEventArgs& e) override;
    void Handler(const void* sender, const OnApplicationPauseEventArgs& e) override;

private:
    BossSources& bosses;
    std::function<void()> exitToHubCallback;
    Engine::Ref<CoroutinesHandler> routinesHandler;
    InGameStateMachine inGameStateMachine;
    bool isActive = false;
};

} // namespace Tovak
