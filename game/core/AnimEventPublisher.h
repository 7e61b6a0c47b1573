#pragma once

#include "engine/animation/StateBehaviour.h"
#include "engine/scene/Event.h"

#include <string>

namespace Tovak {

// Tells movement and attack code when an animator's state begins, plays, nears its end and is left.
class AnimEventPublisher : public Engine::StateBehaviour
{
public:
    // The publisher of this name among the animator's states; none when there is none.
    static AnimEventPublisher* Find(Engine::Animator& animator, const std::string& name);

    const std::string& Name() const { return _name; }

    Engine::Event<float> OnStart; // with the state's length in seconds
    Engine::Event<> OnUpdateAction;
    Engine::Event<> OnBeforeExit; // once a visit, however often the clip loops
    Engine::Event<> OnExitAction;

    void OnEnter(Engine::Animator& animator, float length) override;
    void OnUpdate(Engine::Animator& animator, float normalisedTime) override;
    void OnExit(Engine::Animator& animator) override;
    void Describe(Engine::Fields& fields) override;

private:
    std::string _name;
    float aboutToExitTime = 1; // 1 is the end of the first pass
    bool hasFired = false;
};

} // namespace Tovak
