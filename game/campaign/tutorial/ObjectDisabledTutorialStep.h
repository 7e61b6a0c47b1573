#pragma once

#include "game/campaign/tutorial/TutorialFingerDirection.h"
#include "game/campaign/tutorial/TutorialStep.h"

namespace Engine {
class Button;
}

namespace Tovak {

// A finger that points at a button until the player presses it.
class ObjectDisabledTutorialStep : public TutorialStep
{
public:
    Engine::Ref<Engine::Button> TargetButton;
    Engine::Ref<Engine::SceneObject> FingerPosition;
    TutorialFingerDirection FingerDirection = TutorialFingerDirection::POINT_DOWN;

    bool StartStep(bool isFirst, bool isLast) override;
    void DisableStep() override;
    void Describe(Engine::Fields& fields) override;

private:
    Engine::Routine ShowWhenReady();

    Engine::RoutineHandle waitRoutine;
};

} // namespace Tovak
