/*
 * Puts the objects of a tree into their starting states: when the initiator starts, it goes
 * through the InitialActiveState components below it and has each one set its own, for which
 * startState is read from the content.
 */
#include "game/ui/framework/layout/InitialActiveState.h"

#include "engine/content/Fields.h"

namespace Tovak {

namespace {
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
