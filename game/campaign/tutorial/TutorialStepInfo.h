#pragma once

#include "engine/scene/Component.h"

namespace Engine {
class Button;
}

namespace Tovak {

class HighLightableObject;

// What a tutorial step needs of a screen that is made while the game runs.
class TutorialStepInfo : public Engine::Component
{
public:
    int Index = 0;
    Engine::Ref<HighLightableObject> HighLightObject;
    Engine::Ref<Engine::Button> TargetButton;
    Engine::Ref<Engine::SceneObject> FingerTransform;

    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
