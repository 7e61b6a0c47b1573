#pragma once

#include "engine/input/Input.h"
#include "engine/scene/Component.h"

namespace Tovak {

// Lets a key press the button beside it, whenever a finger could: of several, the first one of the screen.
// A sign tells which key, while keys are used.
class ButtonKey : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnEnabled() override { isFresh = true; }
    void OnUpdate() override;
    void OnLateUpdate() override { isFresh = false; }
    void SetDigit(int digit); // from 1, the key and its sign

private:
    bool IsInReach() const;

    Engine::Key key = Engine::Key::Escape;
    std::optional<Engine::Key> otherKey; // does the same
    Engine::Ref<Engine::SceneObject> sign;
    bool isFresh = true; // the press that opened a screen must not close it as well
};

} // namespace Tovak
