#include "game/multiplayer/session/MultiplayerManager.h"

#include "engine/content/Fields.h"
#include "engine/scene/PerWorld.h"
#include "game/core/ServiceProvider.h"
#include "game/ui/framework/popups/IInfoPanelUIService.h"

namespace Tovak {

namespace {

const Engine::RegisterComponent<MultiplayerManager> registration("MultiplayerManager");

Engine::PerWorld<Engine::Ref<MultiplayerManager>> instance;

// Every search until there are matches.
class NothingToSearchState : public IState
{
public:
    NothingToSearchState(MultiplayerStateMachine& stateMachine, Engine::LocalizedText message)
        : stateMachine(stateMachine), message(std::move(message))
    {
    }

    void OnEnter() override
    {
        const auto returnToHub =
            stateMachine.GetBlackboardValue<std::function<void()>>(Constants::RETURN_TO_HUB_ACTION);
        ServiceProvider::GetService<IInfoPanelUIService>().Init(returnToHub, message.Get());
    }

private:
    MultiplayerStateMachine& stateMachine;
    Engine::LocalizedText message;
};

} // namespace

MultiplayerManager* MultiplayerManager::Instance()
{
    return instance.Get().Get();
}

void MultiplayerManager::OnCreated()
{
    instance.Set(this);
}

void MultiplayerManager::Describe(Engine::Fields& f)
{
    f("laterText", laterText);
}

MultiplayerStateMachine::States
MultiplayerManager::GetMultiplayerStates(MultiplayerStateMachine& stateMachine)
{
    return {
        {MultiplayerStateType::SEARCHING, std::make_shared<NothingToSearchState>(stateMachine, laterText)}};
}

void MultiplayerManager::Exit(std::function<void()> OnCompleted, bool)
{
    if (OnCompleted)
        OnCompleted();
}

} // namespace Tovak
