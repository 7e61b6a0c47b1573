#include "engine/content/Fields.h"
#include "engine/scene/Component.h"

namespace Tovak {

namespace {

// Whether its object is shown once everything has been created. Parts that must exist early are
// authored active and hidden in this way.
class InitialActiveState : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void SetInitialState() { Object().SetActive(startState); }

private:
    bool startState = false;
};

// Applies the states of all below it when it starts.
class UIActiveStateInitiator : public Engine::Component
{
public:
    void OnStart() override;
};

const Engine::RegisterComponent<InitialActiveState> state("InitialActiveState");
const Engine::RegisterComponent<UIActiveStateInitiator> initiator("UIActiveStateInitiator");
} // namespace

void InitialActiveState::Describe(Engine::Fields& fields)
{
    fields("startState", startState);
}

void UIActiveStateInitiator::OnStart()
{
    for (InitialActiveState* part : Object().FindAllInChildren<InitialActiveState>())
        part->SetInitialState();
}

} // namespace Tovak
