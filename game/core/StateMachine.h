#pragma once

#include "engine/content/EnumNames.h"
#include "game/core/IResetable.h"
#include "game/core/IState.h"
#include "game/core/Retire.h"

#include <any>
#include <functional>
#include <map>
#include <memory>
#include <stdexcept>
#include <string>
#include <vector>

namespace Tovak {

// Runs one state at a time and carries a blackboard, through which callers hand values to states.
// States may ask for a transition anywhere, their own OnEnter included: it runs at once, so
// nothing follows a state's OnEnter.
template <class T> class StateMachine : public IResetable
{
public:
    using States = std::vector<std::pair<T, std::shared_ptr<IState>>>; // in the order of Reset and Dispose

    // Read them freely; ChangeState keeps them.
    std::shared_ptr<IState> currentState, prevState;
    T currentStateType{}, prevStateType{};

    void Init(States states) { states_ = std::move(states); }
    bool HasStates() const { return !states_.empty(); }
    void SetInitialState(T state) { ChangeState(state); }

    // Does nothing while there are no states. The current state may be entered again.
    void ChangeState(T next)
    {
        if (states_.empty())
            return;
        const std::shared_ptr<IState> state = Find(next);
        if (!state)
            throw std::invalid_argument("State of type " + std::string(Engine::NameOf(next)) +
                                        " is not present in State Machine!");
        if (const std::shared_ptr<IState> left = currentState)
            left->OnExit();
        prevStateType = currentStateType;
        prevState = std::move(currentState);
        currentStateType = next;
        currentState = state;
        state->OnEnter();
    }

    void Update()
    {
        if (const std::shared_ptr<IState> state = currentState)
            state->OnUpdate();
    }

    // Leaves the current state; the next one is then entered without leaving any.
    void OnExit()
    {
        if (const std::shared_ptr<IState> state = currentState)
            state->OnExit();
        currentState.reset();
    }

    void Reset()
    {
        for (const auto& [type, state] : States(states_))
            state->Reset();
    }

    void Dispose()
    {
        for (const auto& [type, state] : States(states_))
            state->Dispose();
        Retire(std::make_shared<States>(std::move(states_)));
        states_.clear();
        currentState.reset();
    }

    void _Reset() override {}

    void SetBlackBoardValue(const std::string& name, std::any value) { blackBoard_[name] = std::move(value); }

    // An empty V when the value was never set. Ask for exactly the type that was set.
    template <class V> V GetBlackboardValue(const std::string& name) const
    {
        const auto found = blackBoard_.find(name);
        return found == blackBoard_.end() ? V{} : std::any_cast<V>(found->second);
    }

private:
    std::shared_ptr<IState> Find(T type) const
    {
        for (const auto& [key, state] : states_)
            if (key == type)
                return state;
        return nullptr;
    }

    States states_;
    std::map<std::string, std::any> blackBoard_;
};

} // namespace Tovak
