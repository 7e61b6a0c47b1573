#pragma once

#include "engine/animation/StateBehaviour.h"

#include <functional>
#include <string>

namespace Tovak {

// On a state of the dog's animator: tells one listener when it is left.
class TellsOfExit : public Engine::StateBehaviour
{
public:
    const std::string& Name() const { return _name; }
    void OnExit(Engine::Animator& animator) override;
    void Describe(Engine::Fields& fields) override;

protected:
    std::function<void()> onExit;

private:
    std::string _name;
};

class AnimationEventPublisher : public TellsOfExit
{
public:
    void SubscribeOnExit(std::function<void()> action) { onExit = std::move(action); }
    void UnsubscribeOnExit() { onExit = nullptr; }
};

class DizStateMachineaBehaviour : public TellsOfExit
{
public:
    void Init(std::function<void()> action) { onExit = std::move(action); }
};

} // namespace Tovak
