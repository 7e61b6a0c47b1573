#include "game/ui/screens/tutorial/TutorialFingerUIController.h"

#include "engine/content/Fields.h"

using namespace Engine;

namespace Tovak {

namespace {
const RegisterComponent<TutorialFingerUIController> registration("TutorialFingerUIController");
}

void TutorialFingerUIController::Describe(Fields& f)
{
    f("pointDownRotation", pointDownRotation)("pointUpRotation", pointUpRotation);
}

void TutorialFingerUIController::Enable(bool state, Vec3 pointerPosition, TutorialFingerDirection direction)
{
    Object().SetActive(state);
    if (!state)
        return;
    const bool pointsUp = direction == TutorialFingerDirection::POINT_UP;
    Object().SetPosition(pointerPosition);
    Object().SetLocalRotation(FromEuler(pointsUp ? pointUpRotation : pointDownRotation));
}

} // namespace Tovak
